export interface BuildSettings {
  /** The hub's origin. */
  hub: string;
  /** The name under which the hub offers updates of this app. */
  updatePlatform: string;
  /** Whether updates may come over plain HTTP, for tests. */
  updatesOverHttp: boolean;
  /** Test builds have the component kit and the test routes. */
  testBuild: boolean;
}
