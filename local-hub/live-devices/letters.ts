// Capitals and digits of three by five dots. Each digit of a letter is one of its lines, and each bit a dot.
const NAMES = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789 .-';
const SHAPES =
  `25755 65656 34443 65556 74647 74644 34553 55755 72227 11152 55655 44447 57755 65555 25552 65644 25573 65655
  34216 72222 55557 55552 55775 55255 55222 71247 75557 26227 61247 61216 55711 74616 34757 71222 75757 75716 00000 00002
  00700`.split(/\s+/);
const UNKNOWN = '61202';

/** The dots of a text, as columns and lines. */
export const dotsOf = (text: string) =>
  [...text.toUpperCase()].flatMap((letter, place) =>
    [...(SHAPES[NAMES.indexOf(letter)] ?? UNKNOWN)].flatMap((line, y) =>
      [0, 1, 2].filter((x) => Number(line) & (4 >> x)).map((x) => [place * 4 + x, y] as const),
    ),
  );
