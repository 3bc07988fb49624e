// `npm run bench [word]`: runs every benchmark, or those with the word in their name.
import { bin, prepareBrowser, run } from './prepare.mjs';

const env = await prepareBrowser();
process.exit(await run(bin('tsx'), ['bench/run.mts', ...process.argv.slice(2)], { env }));
