// Expo's native modules, as far as the app uses them. Only those exist that the Android build links.
import crypto from 'node:crypto';
import path from 'node:path';

import type { AndroidBundle, LinkedModule } from '../bundle';
import type { Device } from '../device';
import type { Display } from '../display';
import type { Fonts } from '../text/fonts';
import type { ExpoCore } from './expo-core';
import { UPDATES } from './disk';
import { fileSystem } from './files';
import type { Intent } from './intent';
import type { ChosenFile, Picker } from './pickers';
import { pickers } from './pickers';
import type { Network } from './requests';
import { fetchModule } from './requests';
import type { Realm } from './realm';

export interface ExpoParts {
  realm: Realm;
  bundle: AndroidBundle;
  network: Network;
  fonts: Fonts;
  display: Display;
  /** The app's settings, as its build writes them into the package. */
  config: object;
  device: Device;
  received: Intent;
  openPicker(picker: Picker): void;
  keptMedia: ChosenFile[];
}

const GRANTED = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

function known(parts: ExpoParts): Record<string, () => object> {
  const { realm, bundle, network, fonts, display, config, device, received } = parts;
  const { expo, Uint8Array: Bytes } = realm.global;
  const { disk, secrets } = device;
  const { images, documents } = pickers({ ...parts, disk });
  const bytes = (size: number) => Bytes.from(crypto.randomBytes(size));
  const digest = (algorithm: string, data: crypto.BinaryLike) =>
    crypto.createHash(algorithm.replace('-', '').toLowerCase()).update(data).digest();
  return {
    ExponentConstants: () => ({
      manifest: JSON.stringify(config),
      executionEnvironment: 'bare',
      statusBarHeight: display.statusBar,
      platform: realm.copy({ android: {} }),
    }),
    ExpoSecureStore: () => ({
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    }),
    ExpoAsset: () => ({
      downloadAsync: async (_url: string, hash: string) => path.join(bundle.folder, 'assets', hash),
    }),
    ExpoFontLoader: () => ({
      loadAsync: async (name: string, file: string) => fonts.load(name, file),
      getLoadedFonts: () => fonts.entries().map(([name]) => name),
      customNativeFonts: realm.copy([]),
    }),
    ExpoSplashScreen: () => ({
      preventAutoHideAsync: async () => true,
      hide() {},
      setOptions() {},
      internalMaybeHideAsync: async () => {},
    }),
    ExpoLinking: () => ({
      getLinkingURL: () => received.url ?? null,
      clearInitialURL: () => void delete received.url,
    }),
    ExponentImagePicker: () => images,
    ExpoDocumentPicker: () => documents,
    ExpoFetchModule: () => fetchModule(expo, network),
    FileSystem: () => fileSystem(expo, disk, network),
    ExpoApplication: () => ({
      applicationId: 'org.quarnsoft.orvane',
      nativeApplicationVersion: '1.0.0',
      nativeBuildVersion: '1',
    }),
    ExpoCrypto: () => ({
      getRandomValues: (array: Uint8Array) => crypto.randomFillSync(array),
      getRandomBytes: bytes,
      getRandomBytesAsync: async (size: number) => bytes(size),
      randomUUID: () => crypto.randomUUID(),
      digest: (algorithm: string, into: Uint8Array, data: Uint8Array) =>
        into.set(digest(algorithm, Buffer.from(data.buffer, data.byteOffset, data.byteLength))),
      digestStringAsync: async (algorithm: string, text: string) => digest(algorithm, text).toString('hex'),
    }),
    ExpoNotificationPermissionsModule: () => ({
      getPermissionsAsync: async () => realm.copy(GRANTED),
      requestPermissionsAsync: async () => realm.copy(GRANTED),
    }),
    ExpoNotificationsEmitter: () => ({
      getLastNotificationResponse: () => realm.copy(received.tapped ?? null),
      clearLastNotificationResponse: () => void delete received.tapped,
    }),
    ExpoPushTokenManager: () => ({
      // A build without Firebase's settings gets none.
      getDevicePushTokenAsync: () => Promise.reject(new realm.global.Error('Default FirebaseApp is not initialized')),
    }),
    OrvaneUpdater: () => ({
      canInstall: () => true,
      updatesDirectory: () => UPDATES,
      ownSigners: async () => realm.copy([]),
    }),
  };
}

/** What nobody made here answers nothing, but it exists: the app may ask whether it does. */
function withRest(module: Record<string, unknown>, linked: LinkedModule, { SharedObject }: ExpoCore) {
  const { functions, asyncFunctions, classes } = linked;
  for (const name of functions) if (!(name in module)) module[name] = () => undefined;
  for (const name of asyncFunctions) if (!(name in module)) module[name] = async () => null;
  for (const name of classes) if (!(name in module)) module[name] = class extends SharedObject {};
  return module;
}

export function expoModules(parts: ExpoParts) {
  const { expo } = parts.realm.global;
  const made = known(parts);
  const linked = new Map(parts.bundle.modules.map((module) => [module.name, module]));
  const modules: Record<string, object> = {};
  Object.assign(expo, {
    modules: new Proxy(modules, {
      get(target, name) {
        const module = linked.get(String(name));
        if (typeof name === 'symbol' || !module) return undefined;
        if (target[name]) return target[name];
        const own = Object.getOwnPropertyDescriptors({ __expo_module_name__: name, ...made[name]?.() });
        return (target[name] = withRest(Object.defineProperties(new expo.NativeModule(), own), module, expo));
      },
      has: (_target, name) => linked.has(String(name)),
    }),
    uuidv4: () => crypto.randomUUID(),
    getViewConfig(name: string) {
      const module = linked.get(name);
      if (!module) return null;
      const events = module.events.map((event) => [event.replace(/^on/, 'top'), { registrationName: event }]);
      return parts.realm.copy({
        validAttributes: Object.fromEntries([...module.props, ...module.events].map((prop) => [prop, true])),
        directEventTypes: Object.fromEntries(events),
      });
    },
    reloadAppAsync: async () => {},
    installOnUIRuntime() {},
  });
}
