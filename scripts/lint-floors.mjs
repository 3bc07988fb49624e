// Lint rules for the shape of the house: a floor uses only the floors under it, no two files import each other in a
// circle, not even for types, data/ has no views, and the app does not carry the local hub.
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const ROOT = path.join(path.dirname(fileURLToPath(import.meta.url)), '..');
const SRC = path.join(ROOT, 'src');

/** The floors, from the lowest up. */
const FLOORS = [
  ...['platform', 'lib', 'core/session', 'core/hub', 'ui', 'data', 'shell', 'common'],
  ...['sessions', 'chat', 'work', 'code', 'agents', 'mail', 'calendar', 'account'],
  'app',
];

const relative = (file) => path.relative(ROOT, file).split(path.sep).join('/');
const floorOf = (file) => FLOORS.findIndex((folder) => relative(file).startsWith(`src/${folder}/`));
const isInApp = (file) => relative(file).startsWith('src/');
const isTest = (file) => /\.test\.tsx?$/.test(file);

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
      if (!node.source) return;
      if (isInApp(from) && !isTest(from) && node.source.value.includes('local-hub/')) {
        context.report({ node, message: 'The local hub is for tests and development: the app must not carry it.' });
      }
      const target = resolveImport(from, node.source.value);
      if (!target) return;
      if (isInApp(from) && floorOf(target) > floorOf(from)) {
        context.report({ node, message: `${relative(target)} is on a floor above this file.` });
      }
      const way = wayTo(target, from);
      if (way) context.report({ node, message: `Imports in a circle: ${[relative(from), ...way].join(' > ')}` });
    }
    function checkView(node) {
      if (!relative(from).startsWith('src/data/') || isTest(from)) return;
      context.report({ node, message: 'Views live with their feature, or in common/: data/ has none.' });
    }
    return { ImportDeclaration: check, ExportNamedDeclaration: check, JSXElement: checkView };
  },
};

export default {
  files: ['{src,local-hub}/**/*.{ts,tsx}', 'scripts/*.mjs'],
  plugins: { house: { rules: { imports } } },
  rules: { 'house/imports': 'error' },
};
