// Says in words what a user agent stands for. Many hold the names of others as well, so the order of the lists decides.

export interface SignInDevice {
  name: string;
  phone: boolean;
}

const BROWSERS: [RegExp, string][] = [
  [/Electron\//, 'Orvane app'],
  [/Edg(A|iOS)?\//, 'Edge'],
  [/OPR\//, 'Opera'],
  [/(Firefox|FxiOS)\//, 'Firefox'],
  [/(Chrome|CriOS)\//, 'Chrome'],
  [/Safari\//, 'Safari'],
];

const SYSTEMS: [RegExp, string][] = [
  [/iPhone/, 'iPhone'],
  [/iPad/, 'iPad'],
  [/Android/, 'Android'],
  [/CrOS/, 'ChromeOS'],
  [/Mac OS X|Macintosh/, 'macOS'],
  [/Windows/, 'Windows'],
  [/Linux/, 'Linux'],
];

const PHONES = ['iPhone', 'iPad', 'Android'];

export function describeDevice(userAgent: string): SignInDevice {
  if (userAgent.startsWith('okhttp/')) return { name: 'Orvane app on Android', phone: true };
  if (userAgent.includes('CFNetwork/')) return { name: 'Orvane app on iPhone', phone: true };
  if (userAgent.startsWith('Go-http-client/')) return { name: 'Orvane app on a computer', phone: false };
  const nameIn = (list: typeof BROWSERS) => list.find(([pattern]) => pattern.test(userAgent))?.[1] ?? '';
  const system = nameIn(SYSTEMS);
  const known = [nameIn(BROWSERS), system].filter(Boolean).join(' on ');
  return { name: known || userAgent.slice(0, 40) || 'Unknown device', phone: PHONES.includes(system) };
}
