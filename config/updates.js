const { relative, resolve } = require('node:path');

/**
 * Returns where phones get updates, and the certificate that verifies their signatures. The local services offer
 * updates for browsers only.
 */
function updatesOf({ UPDATES_URL: url, UPDATES_CERTIFICATE: certificate }) {
  if (!url || url.startsWith('{sandbox}')) return { enabled: false };
  if (!certificate) throw new Error('UPDATES_URL needs UPDATES_CERTIFICATE: phones run only signed updates.');
  return {
    url,
    // The app itself checks for updates after its launch.
    checkAutomatically: 'NEVER',
    // Expo resolves this path from the project's folder, in which the native projects are generated.
    codeSigningCertificate: relative(process.cwd(), resolve(certificate)),
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
  };
}

module.exports = { updatesOf };
