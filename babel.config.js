/** Replaces `import()` by `require` in tests: Jest supports `import()` only with an experimental option of Node.js. */
const laterByRequire = ({ template }) => ({
  visitor: {
    Import: ({ parentPath }) =>
      parentPath.replaceWith(
        template.expression.ast`Promise.resolve().then(() => require(${parentPath.node.arguments[0]}))`,
      ),
  },
});

module.exports = function (api) {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    plugins: ['babel-plugin-react-compiler'],
    env: { test: { plugins: [laterByRequire] } },
  };
};
