// Lets a test on a phone open any screen: it writes the route into a file of the app.
import { useEffect } from 'react';

import { readDocument } from '@/platform/documents';

import { openPath } from './open-path';

export const TEST_ROUTE_FILE = 'orvane-test-route.txt';
const LOOK_EVERY_MS = 500;

/** For test builds. Draws nothing. */
export function TestRoute() {
  useEffect(() => {
    let opened = '';
    const timer = setInterval(() => {
      const route = routeInFile();
      if (route === '' || route === opened) return;
      opened = route;
      openPath(route);
    }, LOOK_EVERY_MS);
    return () => clearInterval(timer);
  }, []);
  return null;
}

function routeInFile(): string {
  try {
    return readDocument(TEST_ROUTE_FILE)?.trim() ?? '';
  } catch {
    return '';
  }
}
