/** Presses a button on a payment page: the link that opens the app, and the result in it. */
export async function pressOnPaymentPage(url: string, button: 'Pay now' | 'Cancel') {
  const page = await (await fetch(url)).text();
  const [, link, result] = new RegExp(`href="([^"]*redirectResult=(\\w+))">${button}<`).exec(page) ?? [];
  if (!link || !result) throw new Error(`No "${button}" on ${url}.`);
  return { link, result };
}
