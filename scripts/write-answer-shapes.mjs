// `npm run shapes`: writes what each call of `HubCalls` answers into a table, by which the client reads the answers.
// With --check it only says whether the table is out of date. `answer-shape.ts` tells the table's form.
import fs from 'node:fs';
import path from 'node:path';

import ts from 'typescript';

import { giveUp, ROOT } from './prepare.mjs';

const TABLE = path.join(ROOT, 'src/core/hub/client/answer-shapes.json');
const ANY = '*';
const { TypeFlags } = ts;

const config = ts.parseJsonConfigFileContent(
  ts.readConfigFile(`${ROOT}/tsconfig.json`, ts.sys.readFile).config,
  ts.sys,
  ROOT,
);
const declaring = config.fileNames.filter((file) => /interface HubCalls\b/.test(fs.readFileSync(file, 'utf8')));
const program = ts.createProgram(declaring, { ...config.options, types: [] });
const checker = program.getTypeChecker();

/** Records that have a name stand in the table once. */
const named = new Map();
const records = {};

function shapeOf(type) {
  const members = type.isUnion() ? type.types : [type];
  const has = (flag) => members.some(({ flags }) => flags & flag);
  const present = members.filter(({ flags }) => !(flags & (TypeFlags.Null | TypeFlags.VoidLike)));
  const shape = present.length === 0 ? ANY : presentShape(present);
  const absent = has(TypeFlags.VoidLike);
  if (shape === ANY || !(absent || has(TypeFlags.Null))) return shape;
  return [has(TypeFlags.Null) ? (absent ? 'nullish' : 'nullable') : 'optional', shape];
}

// `string & {}` is a text too.
const is = (flag) => (type) => (type.isIntersection() ? type.types : [type]).some(({ flags }) => flags & flag);
const isRecord = (type) =>
  !is(~TypeFlags.Object)(type) && !checker.isArrayLikeType(type) && !['Response', 'Blob'].includes(type.symbol?.name);

function presentShape(types) {
  if (types.every(is(TypeFlags.StringLike))) return 'text';
  if (types.every(is(TypeFlags.NumberLike))) return 'number';
  if (types.every(is(TypeFlags.BooleanLike))) return 'flag';
  const [only] = types;
  if (types.length > 1) return types.every(isRecord) ? variantsShape(types) : ANY;
  if (checker.isArrayLikeType(only))
    return ['list', checker.isTupleType(only) ? ANY : shapeOf(only.getNumberIndexType())];
  return isRecord(only) ? recordShape(only) : ANY;
}

const fieldType = (type, name) => type.getProperty(name) && checker.getTypeOfSymbol(type.getProperty(name));

const fieldsOf = (type) =>
  type
    .getProperties()
    .map((field) => [field.name, shapeOf(checker.getTypeOfSymbol(field))])
    .filter(([, shape]) => shape !== ANY);

function recordShape(type) {
  const fields = () => Object.fromEntries(fieldsOf(type).sort(byName));
  if (type.getStringIndexType() && type.getProperties().length === 0)
    return ['map', shapeOf(type.getStringIndexType())];
  if (!type.isClassOrInterface()) return fields();
  if (!named.has(type)) {
    let name = type.symbol.name;
    while (name in records) name += '_';
    named.set(type, name);
    records[name] = {};
    records[name] = fields();
  }
  return ['record', named.get(type)];
}

/** Records of several kinds, told apart by a word in one of their fields. */
function variantsShape(types) {
  const wordsOf = (field) => (field?.isUnion() ? field.types : [field]).map((word) => word?.value);
  const tells = ({ name }) =>
    types.every((type) => wordsOf(fieldType(type, name)).every((word) => typeof word === 'string'));
  const name = types[0].getProperties().find(tells)?.name;
  // If no field tells the kinds apart, a field may be missing when it may be so in any of them.
  if (!name) {
    const leftOut = types.flatMap(fieldsOf).filter(([, shape]) => shape[0] === 'optional');
    return Object.fromEntries(leftOut.sort(byName));
  }
  const variants = types.flatMap((type) => wordsOf(fieldType(type, name)).map((word) => [word, recordShape(type)]));
  return ['variants', name, Object.fromEntries(variants.sort(byName))];
}

const byName = ([a], [b]) => (a < b ? -1 : 1);

const source = program.getSourceFile(path.join(ROOT, 'src/core/hub/calls.ts'));
const hubCalls = checker.getTypeAtLocation(source.statements.find(({ name }) => name?.text === 'HubCalls'));
const calls = hubCalls
  .getProperties()
  .map((call) => [call.name, fieldType(checker.getTypeOfSymbol(call), 'answer')])
  .sort(byName)
  .map(([call, answer]) => [call, answer ? shapeOf(answer) : ANY])
  .filter(([, shape]) => shape !== ANY);

// A line each, so that a change reads well.
const lines = (entries) => entries.map((entry) => entry.map((part) => JSON.stringify(part)).join(':')).join(',\n');
const text = `{"calls":{\n${lines(calls)}\n},"records":{\n${lines(Object.entries(records).sort(byName))}\n}}\n`;

if (!process.argv.includes('--check')) fs.writeFileSync(TABLE, text);
else if (fs.readFileSync(TABLE, 'utf8') !== text) giveUp('The table of answers is out of date. Run `npm run shapes`.');
