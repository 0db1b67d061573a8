const { buildSettings } = require('./config/build.settings');
const { PACKAGES, vendorsOf } = require('./config/vendors');

// Exclude the libraries of vendors that this build doesn't use from the native projects.
const vendors = vendorsOf(buildSettings());
const unused = Object.keys(PACKAGES).flatMap((vendor) => (vendors[vendor] ? [] : PACKAGES[vendor]));

module.exports = {
  dependencies: Object.fromEntries(unused.map((name) => [name, { platforms: { ios: null, android: null } }])),
};
