const { relative, resolve } = require('node:path');

/**
 * Where phones get newer scripts, and the certificate without whose signature they run none. The local services
 * have updates for browsers only.
 */
function updatesOf({ UPDATES_URL: url, UPDATES_CERTIFICATE: certificate }) {
  if (!url || url.startsWith('{sandbox}')) return { enabled: false };
  if (!certificate)
    throw new Error('UPDATES_URL needs UPDATES_CERTIFICATE: no phone runs a script that is not signed.');
  return {
    url,
    // The app asks by itself once it has started.
    checkAutomatically: 'NEVER',
    // Expo takes it from the project's folder, where the projects are generated.
    codeSigningCertificate: relative(process.cwd(), resolve(certificate)),
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
  };
}

module.exports = { updatesOf };
