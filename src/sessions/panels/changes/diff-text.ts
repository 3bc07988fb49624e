export const DIFF_TEXT = {
  binary: 'A binary file: no lines to show.',
  cut: 'This diff was too long and was cut.',
  none: 'No lines of this file are in this diff.',
};
