// Lint rules for the shape of the house: a floor uses only the floors under it, and no two files import each other in
// a circle, not even for types.
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const SRC = path.join(path.dirname(fileURLToPath(import.meta.url)), '..', 'src');

/** From the ground up. Folders of one floor are neighbours: the features may use each other's files. */
const FLOORS = [
  ['platform'],
  ['core/session'],
  ['core/hub'],
  ['ui'],
  ['data'],
  ['shell'],
  ['sessions', 'chat', 'work', 'code', 'agents', 'mail', 'calendar', 'account'],
  ['app'],
];

const relative = (file) => path.relative(SRC, file).split(path.sep).join('/');
const floorOf = (file) =>
  FLOORS.findIndex((folders) => folders.some((folder) => relative(file).startsWith(`${folder}/`)));

/** The file that an import names, or null for a package. */
function resolveImport(from, name) {
  if (!name.startsWith('.') && !name.startsWith('@/')) return null;
  const base = name.startsWith('@/') ? path.join(SRC, name.slice(2)) : path.resolve(path.dirname(from), name);
  return [base, `${base}.ts`, `${base}.tsx`].find((file) => fs.existsSync(file) && fs.statSync(file).isFile()) ?? null;
}

const IMPORT = /^(?:import|export)\b[^'"`;]*?from\s+['"]([^'"]+)['"]|^import\s+['"]([^'"]+)['"]/gm;
const importsOfFile = new Map();

function importsOf(file) {
  let found = importsOfFile.get(file);
  if (!found) {
    const text = fs.readFileSync(file, 'utf8');
    found = [...text.matchAll(IMPORT)].map((match) => resolveImport(file, match[1] ?? match[2])).filter(Boolean);
    importsOfFile.set(file, found);
  }
  return found;
}

/** The way by imports from one file to another, or null. */
function wayTo(start, goal) {
  const cameFrom = new Map([[start, null]]);
  const queue = [start];
  for (const file of queue) {
    if (file === goal) {
      const way = [];
      for (let at = file; at; at = cameFrom.get(at)) way.unshift(relative(at));
      return way;
    }
    for (const next of importsOf(file)) {
      if (cameFrom.has(next)) continue;
      cameFrom.set(next, file);
      queue.push(next);
    }
  }
  return null;
}

const imports = {
  create(context) {
    const from = context.filename;
    function check(node) {
      const target = node.source && resolveImport(from, node.source.value);
      if (!target) return;
      if (floorOf(target) > floorOf(from)) {
        context.report({ node, message: `${relative(target)} is on a floor above this file.` });
      }
      const way = wayTo(target, from);
      if (way) context.report({ node, message: `Imports in a circle: ${[relative(from), ...way].join(' > ')}` });
    }
    return { ImportDeclaration: check, ExportNamedDeclaration: check };
  },
};

export default {
  files: ['src/**/*.{ts,tsx}'],
  plugins: { house: { rules: { imports } } },
  rules: { 'house/imports': 'error' },
};
