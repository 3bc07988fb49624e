// Fails unless the folders `manage/` and `web-page/` hold all that no route of the app reaches, and nothing else. It
// follows the names that declarations mention, from src/app/ on. Without types that takes seconds. A field or a variable
// that is called like a declaration or a method may hide that nothing uses it, but nothing that is used is ever blamed.
import fs from 'node:fs';
import path from 'node:path';

import ts from 'typescript';

import { ROOT } from './prepare.mjs';

const SRC = path.join(ROOT, 'src');
const isApart = (file) => /\/(manage|web-page)\//.test(file);

const files = fs
  .readdirSync(SRC, { recursive: true })
  .filter((name) => /\.tsx?$/.test(name) && !/\.(test|d)\.tsx?$/.test(name))
  .map((name) => path.join(SRC, name));
const known = new Set(files);

/** The files behind an import: two where a browser has its own. */
function filesOf(from, name) {
  const base = name.startsWith('@/') ? path.join(SRC, name.slice(2)) : path.resolve(path.dirname(from), name);
  return ['.ts', '.tsx', '.web.ts', '.web.tsx'].map((end) => base + end).filter((file) => known.has(file));
}

const isFieldName = ({ parent }, node) =>
  (ts.isPropertyAccessExpression(parent) || ts.isPropertyAssignment(parent) || ts.isPropertySignature(parent)) &&
  parent.name === node;

/** The name of a function in an object that another function gives back. */
const isMethodName = ({ parent }, node) =>
  parent.name === node &&
  (ts.isMethodDeclaration(parent) || (parent.initializer && ts.isArrowFunction(parent.initializer))) &&
  (ts.isReturnStatement(parent.parent.parent) || ts.isParenthesizedExpression(parent.parent.parent));

/**
 * A declaration with the names that it mentions, those of its methods and any other words, and the addresses of the hub,
 * with their method where `api` has them.
 */
function declaration(file, node, names, call) {
  const mentions = new Set();
  const methods = new Set();
  const words = new Set();
  const addresses = new Set();
  function visit(part) {
    if (ts.isIdentifier(part) && !isFieldName(part, part)) mentions.add(part.text);
    if (part.text) (isMethodName(part, part) ? methods : words).add(part.text);
    const inTemplate = ts.isTemplateSpan(part.parent);
    // In any other place than the hub's interface, such a text is the address of a page.
    if (part.text?.startsWith('/') && (!inTemplate || part.parent.expression.getText() === 'API_BASE_PATH')) {
      const [, method = ''] = /^api\.([A-Z]+)$/.exec(part.parent.expression?.getText()) ?? [];
      addresses.add(`${method} ${part.text.split('?')[0]}`);
    }
    ts.forEachChild(part, visit);
  }
  visit(node);
  return { file, names, call, mentions, methods, words, addresses };
}

const boundNames = ({ text, elements = [] }) => (text ? [text] : elements.flatMap(({ name }) => boundNames(name)));

/** What a statement declares, or exports from elsewhere. */
function declaredNames({ declarationList, exportClause, name }) {
  if (declarationList) return declarationList.declarations.flatMap((variable) => boundNames(variable.name));
  return boundNames(exportClause ?? name ?? {});
}

function readModule(file) {
  const source = ts.createSourceFile(file, fs.readFileSync(file, 'utf8'), ts.ScriptTarget.Latest, true);
  const imports = new Map();
  const declarations = [];
  for (const node of source.statements) {
    const specifiers = (node.importClause?.namedBindings ?? node.exportClause)?.elements ?? [];
    for (const { name, propertyName = name } of node.moduleSpecifier ? specifiers : []) {
      const local = ts.isImportDeclaration(node) ? name : propertyName;
      imports.set(local.text, { files: filesOf(file, node.moduleSpecifier.text), name: propertyName.text });
    }
    if (ts.isImportDeclaration(node)) continue;
    // An area's calls in `HubCalls`.
    if (ts.isModuleDeclaration(node)) {
      const calls = node.body.statements.flatMap(({ members }) => [...members]);
      declarations.push(...calls.map((call) => declaration(file, call, [], call.name.text)));
    } else declarations.push(declaration(file, node, declaredNames(node)));
  }
  return { imports, declarations };
}

const modules = new Map(files.map((file) => [file, readModule(file)]));
const everything = [...modules.values()].flatMap(({ declarations }) => declarations);
const calls = everything.filter(({ call }) => call);

const labelled = ({ names, call }) => call ?? names.join(', ');
const reached = new Set(everything.filter(({ file }) => file.startsWith(path.join(SRC, 'app/'))));
// The set grows while it is walked, and each declaration comes up once.
for (const { file, mentions, addresses } of reached) {
  const { imports, declarations } = modules.get(file);
  // Statements without a name run as soon as their file is read.
  for (const declared of declarations) if (labelled(declared) === '') reached.add(declared);
  for (const mentioned of mentions) {
    const { files, name } = imports.get(mentioned) ?? { files: [file], name: mentioned };
    const found = files.flatMap((other) => modules.get(other).declarations).filter(({ names }) => names.includes(name));
    for (const declared of found) reached.add(declared);
  }
  // Without a known method, each call at the address counts.
  for (const address of addresses) for (const found of calls) if (found.call.endsWith(address)) reached.add(found);
}

const words = new Set([...reached].flatMap((one) => [...one.words]));
const uncalled = [...reached].flatMap(({ file, methods }) =>
  [...methods].filter((name) => !words.has(name)).map((name) => ({ file, names: [name] })),
);

const isForTests = (file) => path.basename(file).startsWith('test-');

function report(complaint, found) {
  const misplaced = found.filter((one) => labelled(one) !== '' && !isForTests(one.file));
  if (misplaced.length === 0) return;
  console.error(complaint);
  for (const one of misplaced) console.error(`  ${path.relative(ROOT, one.file)}: ${labelled(one)}`);
  process.exitCode = 1;
}

report(
  'No route reaches these. Delete them, unless a screen still to come needs them: then they go into manage/ or web-page/:',
  [...everything.filter((one) => !reached.has(one) && !isApart(one.file)), ...uncalled],
);
report(
  'A route reaches these. They belong outside manage/ and web-page/:',
  everything.filter((one) => reached.has(one) && isApart(one.file)),
);
