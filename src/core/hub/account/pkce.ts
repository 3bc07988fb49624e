// Proof that whoever trades a one-time code for a session is the one who asked for the code (RFC 7636, method S256).

/** Where random bytes and hashes come from. */
export interface CryptoSource {
  bytes(count: number): Uint8Array;
  sha256(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array>;
}

export interface Pkce {
  verifier: string;
  challenge: string;
  state: string;
}

export async function newPkce({ bytes, sha256 }: CryptoSource): Promise<Pkce> {
  const verifier = base64Url(bytes(32));
  const challenge = base64Url(await sha256(new TextEncoder().encode(verifier)));
  return { verifier, challenge, state: base64Url(bytes(16)) };
}

const SIGNS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** Base64 as addresses need it, without the padding. */
export function base64Url(bytes: Uint8Array): string {
  let text = '';
  let held = 0;
  let bits = 0;
  for (const byte of bytes) {
    held = (held << 8) | byte;
    for (bits += 8; bits >= 6;) {
      bits -= 6;
      text += SIGNS[(held >> bits) & 63];
    }
  }
  return bits === 0 ? text : text + SIGNS[(held << (6 - bits)) & 63];
}

/** The query of an address, without what follows a "#". Of a name that comes twice the last one counts. */
export const queryOf = (address: string) => new Map(new URLSearchParams(/\?([^#]*)/.exec(address)?.[1]));
