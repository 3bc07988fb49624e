/** Leaves the page by posting a form to another site. Only a browser can: a phone's takes nothing but an address. */
export function postForm(_action: string, _fields: Record<string, string>) {
  throw new Error('A form can be posted only from a web page.');
}
