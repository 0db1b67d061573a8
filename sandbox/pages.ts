/*
 * Builds a complete HTML page as one string and sends it as the Fastify reply. A look supplies the
 * colours and heading font, which are written straight into the page's own stylesheet, so the page
 * needs no other request. The title is escaped here, while the body and heading arrive as finished
 * HTML from the caller.
 */
import type { FastifyReply } from 'fastify';

/** Escapes text for HTML content and quoted attributes. */
export function escapeHtml(text: string): string {
  // Replaces each sign once with its numeric character reference, so `<` becomes `&#60;`. A single
  // pass matters: with one replacement per sign, the `&` of a new reference could be escaped
  // again.
  return text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}

type Look = {
  accent: string;
  onAccent: string;
  font: string;
};

/**
 * `satisfies` checks each entry against `Look` but keeps the exact keys in the type, so a misspelt
 * look name fails to compile.
 */
export const LOOKS = {
  kestrine: { accent: '#212121', onAccent: '#fff', font: 'Georgia, "Times New Roman", serif' },
  tovrin: { accent: '#ed008e', onAccent: '#fff', font: 'Verdana, "DejaVu Sans", sans-serif' },
} satisfies Record<string, Look>;

/**
 * Sends a small web page for phones. `body` and `heading` are inserted as HTML, so use `escapeHtml` for outside input.
 */
export function sendPage(
  reply: FastifyReply,
  page: { title: string; body: string; look?: Look; heading?: string; language?: string },
  status = 200,
) {
  const look = page.look ?? LOOKS.kestrine;
  // The `??` fallbacks apply only to null or undefined: an empty `heading` leaves the header empty
  // instead of showing the title. `language` and the look's values are inserted unescaped, so pass
  // fixed values. The `data:,` icon stops browsers from requesting `/favicon.ico`.
  return reply.code(status).type('text/html; charset=utf-8').send(`<!doctype html>
<html lang="${page.language ?? 'en'}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(page.title)}</title>
<link rel="icon" href="data:,">
<style>
* { box-sizing: border-box }
body { margin: 0; color: #212121; background: #faf9f7; font: 16px/1.55 system-ui, "Helvetica Neue", Arial, sans-serif }
header { padding: 18px 20px; background: ${look.accent}; color: ${look.onAccent}; font: 600 20px ${look.font}; letter-spacing: .08em }
header a { color: inherit; text-decoration: none }
main { max-width: 640px; margin: 0 auto; padding: 24px 20px 56px }
h1 { font: 500 26px/1.25 ${look.font}; margin: 0 0 12px }
h2 { font-size: 17px; margin: 28px 0 6px }
p { margin: 0 0 14px }
img { display: block; width: 100%; border-radius: 6px }
ul { margin: 0 0 14px; padding-left: 20px }
.grid { display: grid; grid-template-columns: 1fr 1fr; gap: 16px; margin-top: 20px }
.grid a { color: inherit; text-decoration: none; font-size: 14px }
.price { font-size: 18px } .quiet { color: #6b6b6b; font-size: 14px } .wrong { color: #b3261e }
form { margin: 0 }
label { display: block; font-size: 14px; margin: 12px 0 4px }
input { width: 100%; padding: 12px; font: inherit; border: 1px solid #c9c6c1; border-radius: 8px; background: #fff }
button, .button { display: flex; align-items: center; gap: 12px; width: 100%; margin-top: 10px; padding: 12px 14px; font: inherit; text-align: left; color: inherit; background: #fff; border: 1px solid #dedbd6; border-radius: 10px; cursor: pointer }
button.main { justify-content: center; background: ${look.accent}; color: ${look.onAccent}; border-color: transparent; font-weight: 600 }
button:focus-visible, input:focus-visible { outline: 3px solid #7aa7ff; outline-offset: 1px }
.face { flex: none; width: 38px; height: 38px; border-radius: 50%; display: grid; place-items: center; background: ${look.accent}; color: ${look.onAccent}; font-weight: 600 }
.who small { display: block; color: #6b6b6b }
</style>
</head>
<body>
<header>${page.heading ?? escapeHtml(page.title)}</header>
<main>
${page.body}
</main>
</body>
</html>`);
}
