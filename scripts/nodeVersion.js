// Uses no packages or recent syntax, so that old versions of Node.js can run it and print the message.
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
