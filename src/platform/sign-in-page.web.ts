// In a browser the sign-in page takes the place of the app, which starts anew when the person comes back.

/** This promise never settles, as the page is about to go. */
export function openSignInPage(address: string): Promise<unknown> {
  globalThis.location.assign(address);
  return new Promise(() => {});
}

export const useReturnLink = (): string | null => globalThis.location.href;

const KEY = 'until-return';

export const keepUntilReturn = async (text: string) => sessionStorage.setItem(KEY, text);
export const keptUntilReturn = async () => sessionStorage.getItem(KEY);
export const forgetUntilReturn = async () => sessionStorage.removeItem(KEY);
