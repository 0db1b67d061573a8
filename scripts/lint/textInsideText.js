const ts = require('typescript');

// Components that render their children as text. Other components accept text only if their `children` type is text.
const TEXT_ELEMENT = /(Text|TSpan|Header|Description)$/;

const isTextType = (type) => (type.flags & (ts.TypeFlags.StringLike | ts.TypeFlags.NumberLike)) !== 0;
const membersOf = (type) => (type.isUnion() ? type.types : [type]);
// `ReactNode` includes text, but doesn't count as a text type. Otherwise the rule would report every `{children}`, and
// allow text in every component that accepts elements.
const isReactNode = (types, checker) => types.some((type) => checker.typeToString(type).startsWith('Iterable<'));

const isBlank = (text) => /^\s*$/.test(text) && (text === '' || text.includes('\n'));

/**
 * React Native crashes on text outside a text element; React Native Web renders it. The rule uses type
 * information, so it also finds `{count && <Badge />}`, which renders 0 or '' when there is nothing to show.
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
      // Allow fragments in props, such as a label with links: the receiving component renders them inside a text.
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
