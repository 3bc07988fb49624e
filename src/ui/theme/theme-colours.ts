// The 60 colours that each half of a custom theme sets, as an editor groups and names them.

export const COLOUR_GROUPS = [
  {
    id: 'surfaces',
    label: 'Surfaces',
    hint: "Ground, sidebar, sheet, menus. The ground's lights are set under Background.",
    colours: [
      { key: 'field', label: 'Ground' },
      { key: 'glowA', label: 'First light (older themes)' },
      { key: 'glowB', label: 'Second light (older themes)' },
      { key: 'glowC', label: 'Third light (older themes)' },
      { key: 'pane', label: 'Sidebar' },
      { key: 'sheet', label: 'Sheet' },
      { key: 'popover', label: 'Menus and popovers' },
      { key: 'menu', label: 'Command palette' },
    ],
  },
  {
    id: 'text',
    label: 'Text',
    hint: 'What you read, from loud to quiet.',
    colours: [
      { key: 'text', label: 'Text' },
      { key: 'muted', label: 'Secondary text' },
      { key: 'faint', label: 'Faint text and icons' },
    ],
  },
  {
    id: 'accents',
    label: 'Accents',
    hint: 'What is current or can be acted on.',
    colours: [
      { key: 'accent', label: 'Accent', hint: 'Primary buttons, bars, the picked card.' },
      { key: 'accentText', label: 'Text on the accent' },
      { key: 'accentInk', label: 'Links, focus and the current place' },
      { key: 'accent2', label: 'Second accent', hint: 'The signature gradient beside the accent.' },
    ],
  },
  {
    id: 'borders',
    label: 'Borders and shadows',
    hint: 'Hairlines, borders and fills are this colour at a few percent.',
    colours: [
      { key: 'line', label: 'Lines and fills' },
      { key: 'shadow', label: 'Shadows' },
    ],
  },
  {
    id: 'states',
    label: 'States',
    hint: "Errors, success, warnings, reviews and an issue's rings.",
    colours: [
      { key: 'danger', label: 'Danger' },
      { key: 'success', label: 'Success' },
      { key: 'warning', label: 'Warning' },
      { key: 'review', label: 'Review' },
      { key: 'todo', label: 'To do' },
      { key: 'inProgress', label: 'In progress' },
      { key: 'inReview', label: 'In review' },
      { key: 'done', label: 'Done' },
      { key: 'cancelled', label: 'Cancelled' },
    ],
  },
  {
    id: 'code',
    label: 'Code',
    hint: 'Syntax colours in files and diffs.',
    colours: [
      { key: 'synComment', label: 'Comments' },
      { key: 'synKeyword', label: 'Keywords' },
      { key: 'synAttribute', label: 'Attributes' },
      { key: 'synString', label: 'Strings' },
      { key: 'synNumber', label: 'Numbers and constants' },
      { key: 'synType', label: 'Types and tags' },
      { key: 'synTag', label: 'Markup tags' },
      { key: 'synFunction', label: 'Functions and keys' },
      { key: 'synVariable', label: 'Variables' },
      { key: 'synOperator', label: 'Operators and punctuation' },
    ],
  },
  {
    id: 'terminal',
    label: 'Terminal',
    hint: "The terminal's own colours and its 16 ANSI colours.",
    colours: [
      { key: 'termBg', label: 'Background' },
      { key: 'termFg', label: 'Text' },
      { key: 'termCursor', label: 'Cursor' },
      { key: 'termSelection', label: 'Selection' },
      { key: 'ansiBlack', label: 'Black' },
      { key: 'ansiRed', label: 'Red' },
      { key: 'ansiGreen', label: 'Green' },
      { key: 'ansiYellow', label: 'Yellow' },
      { key: 'ansiBlue', label: 'Blue' },
      { key: 'ansiMagenta', label: 'Magenta' },
      { key: 'ansiCyan', label: 'Cyan' },
      { key: 'ansiWhite', label: 'White' },
      { key: 'ansiBrightBlack', label: 'Bright black' },
      { key: 'ansiBrightRed', label: 'Bright red' },
      { key: 'ansiBrightGreen', label: 'Bright green' },
      { key: 'ansiBrightYellow', label: 'Bright yellow' },
      { key: 'ansiBrightBlue', label: 'Bright blue' },
      { key: 'ansiBrightMagenta', label: 'Bright magenta' },
      { key: 'ansiBrightCyan', label: 'Bright cyan' },
      { key: 'ansiBrightWhite', label: 'Bright white' },
    ],
  },
  {
    id: 'diff',
    label: 'Diffs',
    hint: "Added and removed lines, in a session's changes and in files.",
    colours: [
      { key: 'diffAdd', label: 'Added lines' },
      { key: 'diffAddSign', label: 'The + sign' },
      { key: 'diffDel', label: 'Removed lines' },
      { key: 'diffDelSign', label: 'The − sign' },
    ],
  },
] as const;

/**
 * The union of every `key` literal above, which exists only because the table is `as const`:
 * without that it would widen to `string` and `ThemeHalf` would no longer demand particular
 * colours. A key added to a group becomes required in `ThemeHalf`, so `docFromPalette` stops
 * compiling until `halfFromPalette` returns it too. The keys are also the property names in theme
 * documents, so renaming one changes the format, while labels, hints and group ids do not. A key
 * listed twice would go unnoticed here, since a union drops duplicates, but would stand twice in
 * `COLOUR_KEYS`.
 */
export type ColourKey = (typeof COLOUR_GROUPS)[number]['colours'][number]['key'];

/** Cleaned documents hold their colours in this order: themes are compared by their JSON text. */
export const COLOUR_KEYS: readonly ColourKey[] = COLOUR_GROUPS.flatMap((group) => group.colours.map(({ key }) => key));
