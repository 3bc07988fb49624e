// `npm run shot -- /route [dark] [wide]`: signs in, opens the route at phone size and writes a picture into shots/.
import { bin, buildForBrowser, checkNode, findBrowser, giveUp, installPackages, run } from './prepare.mjs';

checkNode();
await installPackages();
const browser = await findBrowser();
if ((await buildForBrowser()) !== 0) giveUp('The app could not be built. What is wrong stands above.');
const env = { ...process.env, ORVANE_BROWSER: browser };
process.exit(await run(bin('tsx'), ['e2e/shot.mts', ...process.argv.slice(2)], { env }));
