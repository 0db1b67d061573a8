const ts = require('typescript');

// Elements that draw their children as text. Any other takes text only when the type of its `children` says so.
const TEXT_ELEMENT = /(Text|TSpan|Header|Description)$/;

const isTextType = (type) => (type.flags & (ts.TypeFlags.StringLike | ts.TypeFlags.NumberLike)) !== 0;
const membersOf = (type) => (type.isUnion() ? type.types : [type]);
// `ReactNode` holds text among much else: what it brings is checked where it is written.
const isReactNode = (types, checker) => types.some((type) => checker.typeToString(type).startsWith('Iterable<'));

const isBlank = (text) => /^\s*$/.test(text) && (text === '' || text.includes('\n'));

/**
 * Text outside a text element crashes the app on phones, where a browser just shows it. Types tell also
 * about `{count && <Badge />}`, which leaves a 0 or an empty text when there is nothing to show.
 */
module.exports = {
  meta: { type: 'problem', schema: [], messages: { loose: 'Text outside <Text> crashes on phones: {{text}}' } },
  create(context) {
    const services = context.sourceCode.parserServices;
    const checker = services.program.getTypeChecker();

    function takesText(element) {
      const name = context.sourceCode.getText(element.openingElement.name);
      if (TEXT_ELEMENT.test(name)) return true;
      const component = services.getTypeAtLocation(element.openingElement.name);
      const props = component.getCallSignatures()[0]?.getParameters()[0];
      const children = props && checker.getTypeOfSymbol(props).getProperty('children');
      if (!children) return false;
      const types = membersOf(checker.getTypeOfSymbol(children));
      return !isReactNode(types, checker) && types.some(isTextType);
    }

    function report(node) {
      let parent = node.parent;
      while (parent.type === 'JSXFragment') parent = parent.parent;
      // A fragment given as a prop, such as a label with links, is drawn by a component that puts it into text.
      const isProp = parent.type === 'JSXExpressionContainer' && parent.parent.type === 'JSXAttribute';
      if (isProp || (parent.type === 'JSXElement' && takesText(parent))) return;
      context.report({ node, messageId: 'loose', data: { text: context.sourceCode.getText(node).trim() } });
    }

    return {
      JSXText(node) {
        if (!isBlank(node.value)) report(node);
      },
      'JSXElement > JSXExpressionContainer, JSXFragment > JSXExpressionContainer'(node) {
        if (node.expression.type === 'JSXEmptyExpression') return;
        const types = membersOf(services.getTypeAtLocation(node.expression));
        if (types.some(isTextType) && !isReactNode(types, checker)) report(node);
      },
    };
  },
};
