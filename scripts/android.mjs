// `npm run android`: builds the app and runs it on a connected phone or an emulator.
import { bin, checkNode, giveUp, installPackages, run } from './prepare.mjs';

checkNode();
if (!process.env.ANDROID_HOME) giveUp('Install the Android SDK and name its folder in ANDROID_HOME, then try again.');
await installPackages();
// The Android project is made anew each time: it holds the build settings.
const made = await run(bin('expo'), ['prebuild', '--platform', 'android', '--no-install']);
if (made !== 0) process.exit(made);
process.exit(await run(bin('expo'), ['run:android', ...process.argv.slice(2)]));
