// `npm run shot -- /route [dark] [wide]`: signs in, opens the route at phone size and writes a picture into shots/.
import { bin, prepareBrowser, run } from './prepare.mjs';

const env = await prepareBrowser();
process.exit(await run(bin('tsx'), ['e2e/shot.mts', ...process.argv.slice(2)], { env }));
