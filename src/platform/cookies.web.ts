/** A page reaches its own cookies only. */
export async function clearCookies(): Promise<void> {
  for (const cookie of document.cookie.split(';')) {
    const name = cookie.split('=')[0]?.trim();
    if (name) document.cookie = `${name}=; expires=Thu, 01 Jan 1970 00:00:00 GMT; path=/`;
  }
}

/** Frames belong to other sites, out of reach. */
export async function clearWebPages(): Promise<void> {}
