import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

import { quietly } from '@/lib/quietly';

/** Opens an address outside the app's own screens: mail in the mail app, pages in a browser over the app. */
export function openAddress(href: string) {
  void quietly('open an address', () => (/^mailto:/i.test(href) ? Linking.openURL(href) : openBrowserAsync(href)));
}
