// The app on the phone: its bundle runs in a world of its own, with all that it finds on Android around it.
import type { AndroidBundle } from '../bundle';
import type { Device } from '../device';
import type { Display } from '../display';
import { dimensionsOf } from '../display';
import { Layout } from '../layout/layout';
import { AnimatedValues } from '../natives/animated-values';
import { Caret } from '../natives/caret';
import { Keyboard } from '../natives/keyboard';
import { ScrollViews } from '../natives/scroll-views';
import { TextFields } from '../natives/text-fields';
import { Windows } from '../natives/windows';
import { Fonts } from '../text/fonts';
import { Events, PRIORITY } from '../tree/events';
import { Frames } from '../tree/frames';
import { Surface } from '../tree/surface';
import { uiManager } from '../tree/ui-manager';
import type { View } from '../tree/view';
import { isScrollView } from '../tree/view';
import { UiThread } from '../ui-thread/ui-thread';
import { expoCore } from './expo-core';
import { expoModules } from './expo-modules';
import type { Intent } from './intent';
import type { ChosenFile } from './pickers';
import { Realm } from './realm';
import { Network } from './requests';
import { socketModule } from './sockets';
import { Timers } from './timers';
import type { Dialog } from './turbo-modules';
import { turboModules } from './turbo-modules';

export interface AppOptions {
  bundle: AndroidBundle;
  display: Display;
  /** What `app.config.ts` gives for this phone's hub. */
  config: object;
  device: Device;
  /** What has started it. */
  intent: Intent;
  /** Photos that were taken for it while it was not running. */
  keptMedia: ChosenFile[];
  /** An error, or what the app has written to its log as one. */
  onFault(what: string): void;
}

const QUIET = [
  'log',
  'info',
  'debug',
  'trace',
  'assert',
  'table',
  'group',
  'groupCollapsed',
  'groupEnd',
  'time',
  'timeEnd',
];

const words = (part: any): string =>
  part?.stack
    ? String(part.stack).split('\n').slice(0, 8).join('\n')
    : typeof part === 'object'
      ? JSON.stringify(part)
      : String(part);

export class RunningApp {
  readonly fonts = new Fonts();
  readonly network = new Network();
  readonly dialogs: Dialog[] = [];
  /** Addresses that the app has handed to another one. */
  readonly opened: string[] = [];
  readonly surface: Surface;
  readonly events: Events;
  readonly scrollViews: ScrollViews;
  readonly fields: TextFields;
  readonly keyboard: Keyboard;
  readonly windows: Windows;
  readonly caret: Caret;
  readonly uiThread: UiThread;
  readonly layout: Layout;
  /** Whether the person sees it. */
  isInFront = true;
  /** The last link and the last notification that have reached it. */
  private readonly received: Intent;
  private readonly realm = new Realm('app');
  private readonly timers = new Timers((error) => this.options.onFault(`exception: ${words(error)}`));
  readonly frames = new Frames(this.timers);
  private readonly sockets = socketModule((event, data) => this.emit(event, data), this.network);
  private readonly callable = new Map<string, () => any>();

  constructor(private readonly options: AppOptions) {
    const { display, bundle, device } = options;
    this.received = { ...options.intent };
    this.events = new Events(this.realm, this.timers, (family) => this.surface.isGone(family));
    this.layout = new Layout(display, this.fonts, (view) => this.fields.textIn(view));
    this.surface = new Surface(this.layout, this.frames, (view) => this.tellLayout(view));
    this.scrollViews = new ScrollViews(this.events);
    this.keyboard = new Keyboard(this.events, display, (event, data) => this.emit(event, data));
    this.fields = new TextFields(this.events, {
      front: () => this.windows.front(),
      textChanged: (view) => this.surface.contentChanged(view),
      focusMoved: (view) => this.keyboard.follow(view),
      caretMoved: () => this.frames.ask(),
    });
    this.windows = new Windows(this.events, display, () => this.surface.root);
    this.caret = new Caret(display, this.layout, this.fields, this.scrollViews, this.keyboard);
    this.surface.natives.push(this.scrollViews, this.fields, this.keyboard, this.windows, this.caret);
    this.uiThread = new UiThread(this.realm, this.surface, this.timers, this.command);
    const animated = new AnimatedValues(
      this.surface,
      (event, data) => this.emit(event, data),
      (run) => this.events.queue(run),
      (value) => this.realm.copy(value),
    );
    this.events.nativeListeners.push(this.uiThread.event, animated.event);

    const nativeModule = turboModules({
      ...this,
      realm: this.realm,
      timers: this.timers,
      sockets: this.sockets,
      display,
      device,
      hideKeyboard: () => this.fields.focused && this.fields.blur(this.fields.focused),
      animated: animated.module(),
      received: this.received,
      isInFront: () => this.isInFront,
      openDialog: (dialog) => void this.dialogs.push(dialog),
      openAddress: (address) => void this.opened.push(address),
      exit: () => this.pause(),
    });
    this.installGlobals(nativeModule);
    expoModules({
      ...options,
      realm: this.realm,
      network: this.network,
      fonts: this.fonts,
      received: this.received,
      openPicker: (picker) => {
        device.picker = picker;
        this.pause();
      },
    });
    this.realm.run(bundle.script);
    this.callable.get('AppRegistry')!().runApplication(
      'main',
      this.realm.copy({ rootTag: 1, initialProps: {}, fabric: true }),
    );
  }

  /** An event of the device, which no view is meant by. */
  emit(event: string, data: unknown) {
    this.events.queue(() => this.callable.get('RCTDeviceEventEmitter')?.().emit(event, this.realm.copy(data)));
  }

  /** Whether more is to come by itself. */
  isMoving = () => this.frames.isComing || this.uiThread.isMoving() || this.timers.isWaiting();

  /** A link or a tapped notification reaches the app, and brings it to the front. */
  receive({ url, tapped }: Intent) {
    Object.assign(this.received, url && { url }, tapped && { tapped });
    if (url) this.emit('url', { url });
    if (url) this.tellModule('ExpoLinking', 'onURLReceived', { url });
    if (tapped) this.tellModule('ExpoNotificationsEmitter', 'onDidReceiveNotificationResponse', tapped);
    this.resume();
  }

  /** Something else comes in front of it. */
  pause() {
    if (!this.isInFront) return;
    this.keyboard.hide();
    this.isInFront = false;
    this.timers.pause();
    this.emit('appStateDidChange', { app_state: 'background' });
  }

  resume() {
    if (this.isInFront) return;
    this.isInFront = true;
    this.timers.resume();
    this.emit('appStateDidChange', { app_state: 'active' });
  }

  fontScaleChanged() {
    this.surface.fontScaleChanged();
    this.emit('didUpdateDimensions', dimensionsOf(this.options.display));
  }

  private tellModule(name: string, event: string, data: object) {
    const { expo } = this.realm.global;
    this.events.queue(() => expo.modules[name].emit(event, this.realm.copy(data)));
  }

  end() {
    this.timers.end();
    this.sockets.hangUp();
    this.surface.end();
  }

  private command = (view: View, name: string, args: unknown[]) => {
    if (isScrollView(view)) this.scrollViews.command(view, name, args);
    else if (view.is('AndroidTextInput')) this.fields.command(view, name, args);
  };

  private tellLayout(view: View) {
    if (view.props.onLayout) this.events.send(view.family, 'topLayout', { layout: view.frame }, PRIORITY.default);
  }

  private installGlobals(nativeModule: (name: string) => object | null) {
    const { global } = this.realm;
    const { timers } = this;
    const quiet = Object.fromEntries(QUIET.map((name) => [name, () => {}]));
    const complain =
      (kind: string) =>
      (...parts: unknown[]) =>
        this.options.onFault(`${kind}: ${parts.map(words).join(' ')}`);
    const frame = (draw: (time: number) => void) => timers.after(() => draw(performance.now()), 8);
    Object.assign(global, {
      console: { ...quiet, warn: complain('warning'), error: complain('error') },
      setTimeout: timers.putOff,
      clearTimeout: timers.clear,
      setInterval: timers.every,
      clearInterval: timers.clear,
      setImmediate: timers.soon,
      clearImmediate: timers.clear,
      requestAnimationFrame: frame,
      cancelAnimationFrame: timers.clear,
      TextEncoder,
      atob,
      btoa,
      nativePerformanceNow: () => performance.now(),
      HermesInternal: { hasPromise: () => true, getRuntimeProperties: () => ({}) },
      RN$Bridgeless: true,
      RN$LegacyInterop_UIManager_getConstants: () => ({}),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
      RN$LegacyInterop_UIManager_getDefaultEventTypes: () => [],
      RN$enableMicrotasksInReact: true,
      RN$registerCallableModule: (name: string, make: () => unknown) => void this.callable.set(name, make),
      RN$handleException: (error: unknown, isFatal: boolean) => {
        this.options.onFault(`${isFatal ? 'crash' : 'exception'}: ${words(error)}`);
        return true;
      },
      __turboModuleProxy: nativeModule,
      nativeModuleProxy: new Proxy({}, { get: (_target, name) => nativeModule(String(name)) }),
      nativeFabricUIManager: uiManager(this.surface, this.events, this.frames, this.command),
      expo: expoCore(),
    });
  }
}
