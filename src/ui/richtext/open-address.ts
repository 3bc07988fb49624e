import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

import { connection } from '@/core/hub/client/connection';
import { quietly } from '@/lib/quietly';

/** Opens an address outside the app's own screens: mail in the mail app, pages in a browser over the app. */
export function openAddress(href: string) {
  // Keyboards begin a sentence with "Https://", and Android knows no browser for that.
  const page = href.replace(/^https?/i, (scheme) => scheme.toLowerCase());
  void quietly('open an address', () => (/^mailto:/i.test(href) ? Linking.openURL(href) : openBrowserAsync(page)));
}

/** Opens one of the hub's own web pages, such as "settings/github", for what is not done on a phone. */
export function openHubPage(page: string) {
  const { hub } = connection();
  if (hub) openAddress(`${hub.replace(/\/+$/, '')}/${page}`);
}
