// Writes `icon-paths.ts`. To add an icon, name it below, unpack the npm package lucide-static 1.94 somewhere, and run
// `node scripts/write-icon-paths.mjs <its folder>`.
import fs from 'node:fs';
import path from 'node:path';
import { format, resolveConfig } from 'prettier';

/** The name of each icon in the set, or the paths of a drawing of our own. */
const SOURCES = {
  fork: 'git-fork',
  star: 'star',
  box: 'package',
  inbox: 'inbox',
  chat: 'message-circle',
  issues: ['M12 3a9 9 0 1 0 0 18a9 9 0 1 0 0-18z', 'M12 11a1 1 0 1 0 0 2a1 1 0 1 0 0-2z'],
  milestone: 'milestone',
  code: 'code',
  terminal: 'square-terminal',
  back: ['m15 18-6-6 6-6'],
  forward: 'chevron-right',
  agent: 'bot',
  machine: 'laptop',
  file: 'file',
  image: 'image',
  paperclip: 'paperclip',
  folder: 'folder',
  list: ['M8 6h13', 'M8 12h13', 'M8 18h13', 'M3 6h.01', 'M3 12h.01', 'M3 18h.01'],
  stop: ['M7 5h10a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2z'],
  check: ['M20 6 9 17l-5-5'],
  pin: 'pin',
  chevronRight: 'chevron-right',
  chevronDown: ['m6 9 6 6 6-6'],
  chevronUp: 'chevron-up',
  chevronsUpDown: 'chevrons-up-down',
  levelUp: 'corner-left-up',
  user: 'user-round',
  download: 'download',
  commit: 'git-commit-horizontal',
  push: 'arrow-up-from-line',
  pullRequest: 'git-pull-request',
  diff: 'file-diff',
  archive: 'archive',
  external: 'external-link',
  panel: 'panel-left',
  panelClose: 'panel-left-close',
  panelOpen: 'panel-left-open',
  eye: 'eye',
  copy: 'copy',
  video: 'video',
  layers: 'layers',
  users: 'users-round',
  key: 'key-round',
  filter: 'list-filter',
  settings: 'settings',
  signOut: 'log-out',
  search: ['M11 4a7 7 0 1 0 0 14a7 7 0 1 0 0-14z', 'm21 21-4.3-4.3'],
  plus: ['M12 5v14', 'M5 12h14'],
  minus: 'minus',
  graph: 'waypoints',
  lock: 'lock',
  globe: 'globe',
  menu: 'menu',
  close: ['M18 6 6 18', 'm6 6 12 12'],
  more: [
    'M5 11a1 1 0 1 0 0 2a1 1 0 1 0 0-2z',
    'M12 11a1 1 0 1 0 0 2a1 1 0 1 0 0-2z',
    'M19 11a1 1 0 1 0 0 2a1 1 0 1 0 0-2z',
  ],
  send: 'send-horizontal',
  reply: 'reply',
  edit: 'square-pen',
  quote: 'text-quote',
  pencil: 'pencil',
  arrowUpRight: 'arrow-up-right',
  undo: 'undo-2',
  redo: 'redo-2',
  crop: 'crop',
  square: 'square',
  type: 'type',
  trash: 'trash',
  hash: 'hash',
  tag: 'tag',
  branch: 'git-branch',
  compose: 'message-square-plus',
  sun: 'sun',
  moon: 'moon',
  palette: 'palette',
  monitor: 'monitor',
  keyboard: 'keyboard',
  command: 'command',
  enter: 'corner-down-left',
  refresh: 'refresh-cw',
  reopen: 'rotate-ccw',
  unlink: 'link-broken',
  checkCircle: 'circle-check',
  arrowLeft: 'arrow-left',
  arrowRight: 'arrow-right',
  maximize: 'maximize-2',
  minimize: 'minimize-2',
  ban: 'ban',
  sparkle: 'sparkles',
  orbit: 'orbit',
  compass: 'compass',
  alert: 'triangle-exclamation-point',
  bell: 'bell',
  mail: 'mail',
  calendarDays: 'calendar-days',
  calendar: 'calendar',
  userPlus: 'user-round-plus',
  board: 'square-kanban',
  play: 'play',
  info: 'info',
  gauge: 'gauge',
  shrink: 'shrink',
  smartphone: 'smartphone',
  rotate: 'rotate-cw-square',
  camera: 'camera',
  home: 'house',
  power: 'power',
  panelBottom: 'panel-bottom',
  panelSplit: 'columns-2',
  book: 'book-open',
  link: 'link',
  messages: 'messages-square',
  pointer: 'mouse-pointer-2',
  columns: 'columns-3',
  rows: 'rows-3',
  cube: 'box',
  recents: 'square-stack',
  volumeUp: 'volume-2',
  volumeDown: 'volume-1',
  wifi: 'wifi',
  cable: 'cable',
};

/**
 * Each key is an SVG element name and each function writes that element's attributes as path data.
 * The attributes may come as text: "-" and "*" turn text into numbers, but "+" would join it. A
 * shape with no entry here stops the script with a TypeError, so a new kind of shape needs a
 * function first.
 */
const PATH_OF = {
  path: ({ d }) => d,
  // Further pairs after an "M" are drawn as lines, so no "L" is needed: from 5,12 to 19,12 gives
  // "M5 12 19 12". The polyline below rests on the same rule.
  line: ({ x1, y1, x2, y2 }) => `M${x1} ${y1} ${x2} ${y2}`,
  polyline: ({ points }) => `M${points}`,
  // Starts at the top and goes round in two half arcs, because an arc that ends where it begins
  // draws nothing. A centre of 12,12 with r 3 gives "M12 9a3 3 0 1 0 0 6a3 3 0 1 0 0-6z".
  circle: ({ cx, cy, r }) => `M${cx} ${cy - r}a${r} ${r} 0 1 0 0 ${2 * r}a${r} ${r} 0 1 0 0-${2 * r}z`,
  // Starts after the top left corner and goes clockwise. With x 3, y 5, width 18, height 14 and rx
  // 2 it begins "M5 5h14a2 2 0 0 1 2 2v10". Number() keeps 3 and 2 from becoming "32" when they
  // are text.
  rect({ x, y, width, height, rx: r }) {
    // The straight part of each side, without its two corners: a width of 18 with a radius of 2
    // leaves 14.
    const [across, down] = [width - 2 * r, height - 2 * r];
    // The four corners share this start, and each adds its own end point. The last flag, 1, bends
    // the arc clockwise, the way the outline runs.
    const corner = `a${r} ${r} 0 0 1 `;
    return (
      `M${Number(x) + Number(r)} ${y}h${across}${corner}${r} ${r}v${down}${corner}-${r} ${r}` +
      `h-${across}${corner}-${r}-${r}v-${down}${corner}${r}-${r}z`
    );
  },
};

/**
 * Each path is a view on a phone, so an icon is a single one. A path's first "m" is meant as an "M", and the places after
 * it as an "l": behind another path that has to be said.
 */
const joined = (paths) =>
  paths
    .map((text) =>
      text.replace(/^m *(-?[\d.]+) *(-?[\d.]+) *(?=([-\d.])?)/, (_, x, y, more) => `M${x} ${y}${more ? 'l' : ''}`),
    )
    .join('');

/**
 * Maps an icon's name to a list of pairs, each a shape and its attributes. Without the folder
 * argument path.join throws, and nothing is written.
 */
const set = JSON.parse(fs.readFileSync(path.join(process.argv[2], 'icon-nodes.json'), 'utf8'));
/**
 * An array in SOURCES is path data already. A string is looked up in the set, and a name that is
 * not there throws before the file is touched.
 */
const pathsOf = (source) =>
  Array.isArray(source) ? source : set[source].map(([shape, sizes]) => PATH_OF[shape](sizes));
/**
 * One line of source for each icon, in the order of SOURCES. The name goes out as a bare key, so
 * it has to be a valid identifier. The two paths of `close` become "M18 6 6 18M6 6l12 12".
 */
const rows = Object.entries(SOURCES).map(([name, source]) => `${name}: '${joined(pathsOf(source))}',`);

/**
 * The licence lines are part of the written file, so they have to stay inside this text.
 * `satisfies` checks the values but keeps the exact keys; a type annotation of Record<string,
 * string> would make IconName a plain string.
 */
const table = `// The outlines of the app's icons: strokes on a 24 by 24 grid. Written by \`scripts/write-icon-paths.mjs\`.
// Most come from the Lucide icon set: ISC licence, copyright (c) Lucide Icons and Contributors; some of those from
// Feather: MIT licence, copyright (c) Cole Bemis.

export const ICONS = {
${rows.join('\n')}
} satisfies Record<string, string>;

export type IconName = keyof typeof ICONS;
`;
/**
 * Counted from the script's own folder, so the script can be run from anywhere.
 */
const filepath = path.join(import.meta.dirname, '../src/ui/components/marks/icon-paths.ts');
// Prettier picks its parser by the ".ts" in `filepath`. The formatting is done before the write
// begins, so text that does not parse leaves the old file as it was.
fs.writeFileSync(filepath, await format(table, { ...(await resolveConfig(filepath)), filepath }));
