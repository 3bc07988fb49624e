/*
 * Runs the benchmarks in its own folder one after another, in the order of their file names, or
 * just those whose file name contains the word given.
 */
import fs from 'node:fs';
import path from 'node:path';

interface Benchmark {
  name: string;
  /** Prints what it measured. */
  run(): void | Promise<void>;
}

const word = process.argv[2] ?? '';
const folder = import.meta.dirname;

for (const file of fs.readdirSync(folder).sort()) {
  if (!file.endsWith('.bench.ts') || !file.includes(word)) continue;
  const { default: benchmark } = (await import(path.join(folder, file))) as { default: Benchmark };
  console.log(`\n── ${benchmark.name}`);
  await benchmark.run();
}
