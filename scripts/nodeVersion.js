// Plain script without any package, so that it runs with every Node there is.
const wanted = require('../package.json').engines.node;

const [major, minor, patch] = process.versions.node.split('.').map(Number);
const isServed = wanted.split(' || ').some((range) => {
  const least = range.replace(/^\D+/, '').split('.').map(Number);
  if (major !== least[0]) return range.startsWith('>=') && major > least[0];
  return minor > least[1] || (minor === least[1] && patch >= least[2]);
});

if (!isServed) {
  console.error(`This app needs Node.js ${wanted}; this is ${process.versions.node}.`);
  process.exit(1);
}
