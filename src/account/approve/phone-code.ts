/** The letters and digits of a code. */
const PHONE_CODE_LENGTH = 8;

/** The code in the hub's form, "ABCD-EFGH", however it was typed; null while it is not whole. */
export function typedPhoneCode(text: string): string | null {
  const signs = text.toUpperCase().replace(/[^A-Z\d]/g, '');
  return signs.length === PHONE_CODE_LENGTH ? `${signs.slice(0, 4)}-${signs.slice(4)}` : null;
}
