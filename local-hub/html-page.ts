// The few pages that a person sees in a browser while signing in.

export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** `head`: further elements of the page's head. */
export function htmlPage(title: string, body: string, head = '') {
  const page = `<!doctype html>
<meta name="viewport" content="width=device-width">${head}
<title>${title}</title>
<style>body { font: 17px/1.6 system-ui; max-width: 24em; margin: 3em auto; padding: 0 1em } li { line-height: 2.6 }</style>
<h1>${title}</h1>
${body}`;
  return new Response(page, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
}
