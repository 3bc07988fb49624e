// Expo's native modules that the Android build links, with what they can do. Their Kotlin tells it.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';

const strings = (text) => [...text.matchAll(/"(\w+)"/g)].map((match) => match[1]);

function readModule(folder, className) {
  const file = `${className.split('.').at(-1)}.kt`;
  const found = fs.readdirSync(folder, { recursive: true }).find((name) => path.basename(name) === file);
  if (!found) return [];
  const code = fs.readFileSync(path.join(folder, found), 'utf8');
  const [, quoted, constant] = /\bName\((?:"(\w+)"|(\w+))\)/.exec(code) ?? [];
  const name = quoted ?? new RegExp(`\\b${constant} = "(\\w+)"`).exec(code)?.[1];
  const declared = (kind) =>
    [...code.matchAll(new RegExp(`\\b${kind}(?:<[^(]*>)?\\(\\s*"(\\w+)"`, 'g'))].map((match) => match[1]);
  const events = [...code.matchAll(/\bEvents\(([^)]*)\)/g)].flatMap((match) => strings(match[1]));
  if (!name) return [];
  const classes = [...code.matchAll(/\bClass(?:<[^>]*>)?\((?:"(\w+)"|(\w+)::class)/g)].map(
    (match) => match[1] ?? match[2],
  );
  return [
    {
      name,
      functions: [...declared('Function'), ...declared('Property')],
      asyncFunctions: declared('AsyncFunction'),
      classes,
      props: declared('Prop'),
      events: events.filter((event) => event.startsWith('on')),
    },
  ];
}

/** Of the project in this folder. */
export function linkedModules(root) {
  const command = path.join(root, 'node_modules', '.bin', 'expo-modules-autolinking');
  const args = ['resolve', '--platform', 'android', '--json'];
  const found = JSON.parse(execFileSync(command, args, { cwd: root, encoding: 'utf8' }));
  return found.modules.flatMap(({ projects }) =>
    projects.flatMap(({ sourceDir, modules }) =>
      modules.flatMap(({ classifier }) => readModule(path.join(sourceDir, 'src'), classifier)),
    ),
  );
}
