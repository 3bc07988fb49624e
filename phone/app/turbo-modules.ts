// React Native's native modules, as far as the app uses them.
import type { Device } from '../device';
import type { Display } from '../display';
import { dimensionsOf, insetsOf } from '../display';
import type { Surface } from '../tree/surface';
import { nativeDom } from '../tree/dom';
import type { UiThread } from '../ui-thread/ui-thread';
import type { Intent } from './intent';
import type { Network } from './requests';
import type { Realm } from './realm';
import type { Timers } from './timers';

/** A dialog of the system, with its keys. */
export interface Dialog {
  title: string;
  message: string;
  /** The day or time that it offers. */
  value?: number;
  keys: { label: string; press(): void }[];
  cancel(): void;
}

export interface TurboParts {
  realm: Realm;
  display: Display;
  surface: Surface;
  uiThread: UiThread;
  network: Network;
  timers: Timers;
  sockets: object;
  animated: object;
  received: Intent;
  isInFront(): boolean;
  device: Device;
  openDialog(dialog: Dialog): void;
  openAddress(address: string): void;
  hideKeyboard(): void;
  exit(): void;
}

const ANDROID = 34;

/** The flags that React Native's release build for Android sets otherwise than its JavaScript. */
const FLAGS = ['enableBridgelessArchitecture', 'enableFabricRenderer', 'useTurboModules', 'useTurboModuleInterop'];

/** The phone has these as well. What the app asks of them changes nothing that can be seen here. */
const QUIET = [
  'Vibration',
  'SoundManager',
  'ImageLoader',
  'ExceptionsManager',
  'BlobModule',
  'FileReaderModule',
  'LinkingManager',
  'KeyboardObserver',
  'HeadlessJsTaskSupport',
  'JSTimers',
  'RNCWebViewModule',
  'RNSVGSvgViewModule',
  'RNSVGRenderableModule',
  'RNSModule',
  'NativeLogBox',
  'PermissionsAndroid',
  'ShareModule',
  'ToastAndroid',
  'AccessibilityManager',
  'FrameRateLogger',
];

const KEY_BUTTONS = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 };

export function turboModules(parts: TurboParts) {
  const { realm, display, uiThread, timers } = parts;
  const { global } = realm;
  const constants = (value: object) => {
    const own = realm.copy(value);
    return { getConstants: () => own };
  };
  const listeners = { addListener() {}, removeListeners() {} };
  const idle = { didTimeout: false, timeRemaining: () => 10 };

  const datePicker = () => ({
    dismiss: async () => true,
    open: ({ value = Date.now() }: { value?: number }) =>
      new Promise((resolve) => {
        const answer = (action: string) => () => resolve(realm.copy({ action, timestamp: dialog.value, utcOffset: 0 }));
        const dialog: Dialog = {
          title: 'Date and time',
          message: '',
          value,
          keys: [{ label: 'OK', press: answer('dateSetAction') }],
          cancel: answer('dismissedAction'),
        };
        parts.openDialog(dialog);
      }),
  });

  const known: Record<string, () => object> = {
    PlatformConstants: () => ({
      ...constants({
        isTesting: false,
        isDisableAnimations: false,
        reactNativeVersion: { major: 0, minor: 86, patch: 3, prerelease: null },
        Version: ANDROID,
        Release: '14',
        Serial: 'unknown',
        Fingerprint: 'stand-in',
        Model: 'Stand-in',
        Brand: 'Quarnsoft',
        Manufacturer: 'Quarnsoft',
        uiMode: 'normal',
      }),
      getAndroidID: () => 'stand-in',
    }),
    DeviceInfo: () => constants({ Dimensions: dimensionsOf(display), isEdgeToEdge: true }),
    SourceCode: () => constants({ scriptURL: 'assets://index.android.bundle' }),
    I18nManager: () => constants({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_GB' }),
    StatusBarManager: () => ({
      ...constants({ HEIGHT: display.statusBar, DEFAULT_BACKGROUND_COLOR: 0 }),
      setStyle() {},
      setHidden() {},
      setColor() {},
      setTranslucent() {},
    }),
    AppState: () => ({
      ...constants({ initialAppState: 'active' }),
      getCurrentAppState: (tell: (state: object) => void) =>
        tell(realm.copy({ app_state: parts.isInFront() ? 'active' : 'background' })),
      ...listeners,
    }),
    Appearance: () => ({ getColorScheme: () => display.colorScheme, setColorScheme() {}, ...listeners }),
    AccessibilityInfo: () => new Proxy({}, { get: () => (tell: unknown) => typeof tell === 'function' && tell(false) }),
    IntentAndroid: () => ({
      getInitialURL: async () => parts.received.url ?? null,
      canOpenURL: async () => true,
      openURL: async (address: string) => parts.openAddress(address),
      openSettings: async () => {},
    }),
    UIManager: () => ({ ...constants({}), getConstantsForViewManager: () => null, getDefaultEventTypes: () => [] }),
    NativeMicrotasksCxx: () => ({ queueMicrotask: (run: () => void) => queueMicrotask(run) }),
    NativeIdleCallbacksCxx: () => ({
      requestIdleCallback: (run: (deadline: object) => void) => timers.after(() => run(idle)),
      cancelIdleCallback: timers.clear,
    }),
    NativeReactNativeFeatureFlagsCxx: () => Object.fromEntries(FLAGS.map((name) => [name, () => true])),
    NativeDOMCxx: () => nativeDom(parts.surface),
    WorkletsModule: () => ({
      installTurboModule() {
        global.__workletsModuleProxy = uiThread.worklets(realm);
        return true;
      },
      start() {},
    }),
    ReanimatedModule: () => ({
      installTurboModule() {
        global.__reanimatedModuleProxy = uiThread.reanimated();
        return true;
      },
    }),
    RNGestureHandlerModule: () => new Proxy({}, { get: (_target, name) => (name === 'then' ? undefined : () => true) }),
    RNCSafeAreaContext: () =>
      constants({
        initialWindowMetrics: {
          insets: insetsOf(display),
          frame: { x: 0, y: 0, width: display.width, height: display.height },
        },
      }),
    KeyboardController: () => ({
      ...constants({}),
      ...listeners,
      setInputMode() {},
      setDefaultMode() {},
      preload() {},
      dismiss: parts.hideKeyboard,
      setFocusTo() {},
      viewPositionInWindow: async (tag: number) => {
        const view = parts.surface.byTag(tag);
        let frame = { x: 0, y: 0, width: 0, height: 0 };
        if (view)
          nativeDom(parts.surface).measureInWindow(
            view.node,
            (x, y, width, height) => (frame = { x, y, width, height }),
          );
        return realm.copy(frame);
      },
    }),
    Networking: () => ({
      clearCookies(tell: (cleared: boolean) => void) {
        parts.network.cookies.clear();
        tell(true);
      },
      ...listeners,
    }),
    WebSocketModule: () => parts.sockets,
    NativeAnimatedModule: () => parts.animated,
    Clipboard: () => ({
      getString: async () => parts.device.clipboard,
      setString: (text: string) => void (parts.device.clipboard = text),
    }),
    DeviceEventManager: () => ({ invokeDefaultBackPressHandler: parts.exit }),
    RNCDatePicker: datePicker,
    RNCTimePicker: datePicker,
    RNCMaterialDatePicker: datePicker,
    RNCMaterialTimePicker: datePicker,
    DialogManagerAndroid: () => ({
      ...constants({ buttonClicked: 'buttonClicked', dismissed: 'dismissed', ...KEY_BUTTONS }),
      showAlert(given: Record<string, any>, _onError: unknown, answer: (action: string, key?: number) => void) {
        const keys = Object.entries(KEY_BUTTONS).flatMap(([name, key]) =>
          given[name] ? [{ label: String(given[name]), press: () => answer('buttonClicked', key) }] : [],
        );
        parts.openDialog({
          title: given.title ?? '',
          message: given.message ?? '',
          keys,
          cancel: () => answer('dismissed'),
        });
      },
    }),
  };
  const quiet = () =>
    new Proxy(
      {},
      {
        get: (_target, name) => (name === 'then' ? undefined : name === 'getConstants' ? () => ({}) : () => undefined),
      },
    );
  for (const name of QUIET) known[name] = quiet;

  const made = new Map<string, object>();
  return (name: string): object | null => {
    const make = Object.hasOwn(known, name) ? known[name] : undefined;
    if (make && !made.has(name)) made.set(name, make());
    return made.get(name) ?? null;
  };
}
