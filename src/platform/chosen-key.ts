/** The prop that tells a screen reader that a button is the chosen one of several. */
export const CHOSEN_KEY: string = 'aria-selected';
