/** Code among words would make its line a little higher in a browser, as its font sits lower. */
export const CODE_LINE_HEIGHT = 16;
