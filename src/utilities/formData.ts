/** A multipart body with the entries that hold something. */
export function formData(fields: Readonly<Record<string, unknown>>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // A phone also takes {uri, name, type} for a file, which the type of a browser doesn't know.
    if (value) body.append(name, value as string | Blob);
  }
  return body;
}
