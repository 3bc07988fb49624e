/** The lines of a text are equally high on a phone, whatever fonts they hold. */
export const CODE_LINE_HEIGHT = undefined;
