/** Clears the page's own cookies: a page can't reach any others. */
export async function clearCookies(): Promise<void> {
  for (const cookie of document.cookie.split(';')) {
    const name = cookie.split('=')[0]?.trim();
    if (name) document.cookie = `${name}=; expires=Thu, 01 Jan 1970 00:00:00 GMT; path=/`;
  }
}

/** Has no effect: frames belong to other sites, so their data can't be cleared. */
export async function clearWebPages(): Promise<void> {}
