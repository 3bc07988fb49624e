import { buildSettings } from '@/platform/build-settings';

/** Test builds have the component kit and a file that names the route to open. */
export const TEST_BUILD = buildSettings.testBuild;
