import { readHtml } from './HtmlText';

it.each([
  // HTML → expected paragraphs. List items begin with "•", strong text is written in asterisks.
  [
    '<p>Soft &amp; warm</p><ul><li>Crew neck</li><li>100&nbsp;% wool</li></ul>',
    ['Soft & warm', '•Crew neck', '•100\u00a0% wool'],
  ],
  ['Plain text', ['Plain text']],
  ['<p>Wash\n   cold<br/>Dry <b>flat</b> </p>\n<p> </p>', ['Wash cold\nDry *flat* ']],
  ['<ul><li><p>One</p></li><li>Two</ul>After', ['•One', '•Two', 'After']],
  ['<style>p { color: red }</style><script>alert(1)</script><p onclick="alert(1)">Seen</p>', ['Seen']],
  ['', []],
])('splits the HTML text "%s" into paragraphs and list items', (html, expected) => {
  const lines = readHtml(html).map(
    ({ isListItem, runs }) =>
      (isListItem ? '•' : '') + runs.map(({ text, isStrong }) => (isStrong ? `*${text}*` : text)).join(''),
  );
  expect(lines).toEqual(expected);
});
