// `npm run phone [-- word…]`: opens the app's addresses on a stand-in for an Android phone, lists what is wrong there and
// writes pictures into shots/phone/. The words are "light", "dark", a size of texts like 1.3, and a part of an address.
import { bin, buildForPhone, checkNode, findBrowser, giveUp, installPackages, run } from './prepare.mjs';

checkNode();
await installPackages();
const env = { ...process.env, ORVANE_BROWSER: await findBrowser() };
if ((await buildForPhone()) !== 0) giveUp('The app could not be built. What is wrong stands above.');
process.exit(await run(bin('tsx'), ['phone/look.mts', ...process.argv.slice(2)], { env }));
