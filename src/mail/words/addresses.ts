// Lines of addresses as people type them: `Ann Lee <ann@x.dev>, "Moor, Ada" <ada@x.dev>; ben@x.dev`.
import type { MailAddress } from '@/data/mail/records';

/** Commas and semicolons separate the pieces, except within quotes. */
const PIECES = /(?:"[^"]*"?|[^",;])+/g;
/** Where semicolons separate, a comma stands within a name: `Lee, Ann <ann@x.dev>; Moor, Ada <ada@x.dev>`. */
const BARE_NAMES = /(?<=^|;)[^",;<@]*,[^";<@]*(?=<)/g;
const NAMED = /^"?([^"<]*)(?:"\s*)?<([^>]+)>$/;
const FORBIDDEN = /[\s<>(),;:"]/;

function isAddress(text: string): boolean {
  const [user, host = '', ...more] = text.split('@');
  return !!user && more.length === 0 && host.slice(1, -1).includes('.') && !FORBIDDEN.test(text);
}

export function parseAddresses(text: string): { addresses: MailAddress[]; invalid: string[] } {
  const addresses: MailAddress[] = [];
  const invalid: string[] = [];
  const quoted = text.includes(';') ? text.replace(BARE_NAMES, (name) => `"${name.trim()}" `) : text;
  for (const piece of (quoted.match(PIECES) ?? []).map((one) => one.trim()).filter(Boolean)) {
    const [, name, address = piece] = NAMED.exec(piece)?.map((part) => part.trim()) ?? [];
    if (isAddress(address)) addresses.push(name ? { name, address } : { address });
    else invalid.push(piece);
  }
  return { addresses, invalid };
}

/** Writes addresses so that they can be read back: a name loses the signs that would break the line. */
export const formatAddresses = (list: MailAddress[]) =>
  list
    .map(({ name = '', address }) => {
      const clean = name.replace(/["<>]/g, '').trim();
      if (clean === '') return address;
      return /[,;"]/.test(name) ? `"${clean}" <${address}>` : `${clean} <${address}>`;
    })
    .join(', ');

export const senderName = ({ name, address }: MailAddress) => name?.trim() || address.split('@')[0] || address;
