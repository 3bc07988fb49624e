// The Android bundle: the very JavaScript that a release of the app runs, with its pictures and fonts.
import fs from 'node:fs';
import path from 'node:path';
import vm from 'node:vm';

/** A native module of Expo that the Android build links, with what it can do and what its views take. */
export interface LinkedModule {
  name: string;
  functions: string[];
  asyncFunctions: string[];
  classes: string[];
  props: string[];
  events: string[];
}

export interface AndroidBundle {
  folder: string;
  modules: LinkedModule[];
  script: vm.Script;
}

export const BUNDLE_FOLDER = path.resolve('.cache/android');

const bundles = new Map<string, AndroidBundle>();

/** Compiled once for all phones of the process, and faster the next time. */
export function loadBundle(folder = BUNDLE_FOLDER): AndroidBundle {
  const known = bundles.get(folder);
  if (known) return known;
  const scripts = path.join(folder, '_expo/static/js/android');
  const name = fs.existsSync(scripts) && fs.readdirSync(scripts).find((file) => file.endsWith('.js'));
  if (!name) throw new Error('There is no Android bundle: `npm run phone` makes it.');
  const file = path.join(scripts, name);
  const compiled = path.join(folder, `compiled-${process.version}`);
  const cachedData = fs.existsSync(compiled) ? fs.readFileSync(compiled) : undefined;
  const script = new vm.Script(fs.readFileSync(file, 'utf8'), { filename: file, cachedData });
  const modules = JSON.parse(fs.readFileSync(path.join(folder, 'modules.json'), 'utf8')) as LinkedModule[];
  const bundle = { folder, modules, script };
  bundles.set(folder, bundle);
  return bundle;
}

/** After the app has started, what was compiled on the way is kept too. */
export function keepCompiled({ folder, script }: AndroidBundle) {
  const file = path.join(folder, `compiled-${process.version}`);
  if (!script.cachedDataRejected && fs.existsSync(file)) return;
  fs.writeFileSync(`${file}.${process.pid}`, script.createCachedData());
  fs.renameSync(`${file}.${process.pid}`, file);
}
