// Proof that whoever trades a one-time code for a session is the one who asked for the code (RFC 7636, method S256).
import { base64OfBytes } from '@/lib/base64-of-bytes';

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

/** Base64 as addresses need it, without the padding. */
export const base64Url = (bytes: Uint8Array) =>
  base64OfBytes(bytes).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');

/** The query of an address, without what follows a "#". Of a name that comes twice the last one counts. */
export const queryOf = (address: string) => new Map(new URLSearchParams(/\?([^#]*)/.exec(address)?.[1]));
