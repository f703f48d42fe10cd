/**
 * Slashes, control characters and mere dots could change the path, and the phone's file library throws on
 * brackets and bars.
 */
export function getFileName(name: string): string {
  const [extension = ''] = /\.[a-z\d]+$/i.exec(name) ?? [];
  const title = name.slice(0, name.length - extension.length).replace(/^\.+$|[\p{Cc}/\\[\]|]/gu, '-');
  // Phones allow 255 bytes, and a letter can take four.
  return `${[...title].slice(0, 60).join('')}${extension}`;
}

/** Some URLs return the document as Base64. */
export function decodeDocument(content: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer> {
  const isEncoded = new TextDecoder().decode(content.subarray(0, PDF_IN_BASE64.length)) === PDF_IN_BASE64;
  if (!isEncoded) return content;
  return Uint8Array.from(atob(new TextDecoder().decode(content)), (letter) => letter.charCodeAt(0));
}

/** Some programs put a few bytes before "%PDF". */
export function isPdf(content: Uint8Array): boolean {
  return new TextDecoder().decode(content.subarray(0, 1024)).includes('%PDF');
}

/** How the Base64 of "%PDF-" begins. */
const PDF_IN_BASE64 = 'JVBERi';
