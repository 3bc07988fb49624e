/** A page allows "selected" on tabs and options only. */
export const CHOSEN_KEY: string = 'aria-current';
