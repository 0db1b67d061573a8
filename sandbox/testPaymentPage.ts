/** Returns the link of a button on a payment page, which leads back to the app, and the payment result in this link. */
export async function pressOnPaymentPage(url: string, button: 'Pay now' | 'Cancel') {
  const page = await (await fetch(url)).text();
  const [, link, result] = new RegExp(`href="([^"]*redirectResult=(\\w+))">${button}<`).exec(page) ?? [];
  if (!link || !result) throw new Error(`The page ${url} has no button "${button}".`);
  return { link, result };
}
