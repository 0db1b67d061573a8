/** Returns the link of a button on the payment page, and the payment result that this link passes to the app. */
export async function pressOnPaymentPage(url: string, button: 'Pay now' | 'Cancel') {
  const page = await (await fetch(url)).text();
  const [, link, result] = new RegExp(`href="([^"]*redirectResult=(\\w+))">${button}<`).exec(page) ?? [];
  if (!link || !result) throw new Error(`The page ${url} has no button "${button}".`);
  return { link, result };
}
