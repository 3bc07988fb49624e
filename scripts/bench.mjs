// `npm run bench [word]`: runs every benchmark, or those with the word in their name.
import { bin, checkNode, installPackages, run } from './prepare.mjs';

checkNode();
await installPackages();
process.exit(await run(bin('tsx'), ['bench/run.mts', ...process.argv.slice(2)]));
