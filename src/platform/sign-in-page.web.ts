// In a browser the sign-in page takes the place of the app, which starts anew when the person comes back.

/** Never settles: the page is about to go. */
export function openSignInPage(address: string): Promise<unknown> {
  globalThis.location.assign(address);
  return new Promise(() => {});
}

export const useReturnLink = (): string | null => globalThis.location.href;

// A tab's own storage ends with the tab, as a phone's memory ends with the app.
const KEY = 'until-return';

export const keepUntilReturn = (text: string | null) =>
  text === null ? sessionStorage.removeItem(KEY) : sessionStorage.setItem(KEY, text);
export const keptUntilReturn = () => sessionStorage.getItem(KEY);
