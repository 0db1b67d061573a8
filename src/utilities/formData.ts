/** Creates a multipart body. Omits empty fields. */
export function formData(fields: Readonly<Record<string, unknown>>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // React Native also accepts a file as {uri, name, type}. The DOM type doesn't include this.
    if (value) body.append(name, value as string | Blob);
  }
  return body;
}
