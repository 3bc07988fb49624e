// `npm run android`: builds the app and runs it on a connected phone or an emulator.
import { bin, checkNode, giveUp, installPackages, run } from './prepare.mjs';

checkNode();
if (!process.env.ANDROID_HOME) giveUp('Install the Android SDK and name its folder in ANDROID_HOME, then try again.');
await installPackages();
process.exit(await run(bin('expo'), ['run:android', ...process.argv.slice(2)]));
