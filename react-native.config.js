const { buildSettings } = require('./config/build.settings');
const { PACKAGES, vendorsOf } = require('./config/vendors');

// Leave out the native code of vendors that this build doesn't use.
const vendors = vendorsOf(buildSettings());
const unused = Object.keys(PACKAGES).flatMap((vendor) => (vendors[vendor] ? [] : PACKAGES[vendor]));

module.exports = {
  dependencies: Object.fromEntries(unused.map((name) => [name, { platforms: { ios: null, android: null } }])),
};
