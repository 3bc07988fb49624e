// The app's UI thread: the engine on which Reanimated runs its worklets. Its frames come quickly one after another and
// its clock runs ahead, so that an animation is at its end at once.
import fs from 'node:fs';

import { Realm } from '../app/realm';
import type { Timers } from '../app/timers';
import type { Props, ShadowNode } from '../tree/shadow-node';
import type { Surface } from '../tree/surface';
import { measuring } from '../tree/ui-manager';
import type { Command } from '../tree/ui-manager';
import type { PackedList, Parcel } from './parcels';
import { MovedViews } from './moved-views';
import { packing, parcelOf, referTo } from './parcels';

const UI = 2;
const FRAME_MS = 8;
/** The clock runs this many times as fast, so that an animation of a third of a second takes two or three frames. */
const HASTE = 16;

interface Handler {
  event: string;
  /** -1: of any view. */
  tag: number;
  worklet: Parcel;
}

const FLAGS = ['react-native-worklets', 'react-native-reanimated'].map(
  (name) =>
    JSON.parse(fs.readFileSync(`node_modules/${name}/src/featureFlags/staticFlags.json`, 'utf8')) as Record<
      string,
      boolean
    >,
);
const flag = (name: string) => FLAGS.some((flags) => flags[name] === true);

export class UiThread {
  private readonly realm = new Realm('ui');
  private readonly handlers = new Map<number, Handler>();
  private readonly start = performance.now();
  private readonly moved: MovedViews;
  private lastHandler = 0;
  private busyUntil = 0;

  constructor(
    private readonly app: Realm,
    private readonly surface: Surface,
    private readonly timers: Timers,
    private readonly command: Command,
  ) {
    this.moved = new MovedViews(surface);
    const { global } = this.realm;
    Object.assign(global, {
      __RUNTIME_KIND: UI,
      __RUNTIME_NAME: 'UI',
      _WORKLET: true,
      __DEV__: false,
      __workletsModuleProxy: this.worklets(this.realm),
      performance: { now: this.now },
      _log() {},
      _toString: String,
      _beginSection() {},
      _endSection() {},
      __nativeRequestAnimationFrame: (draw: (time: number) => void) =>
        void timers.after(() => draw(this.now()), FRAME_MS),
    });
    const pack = packing(this.realm, this.realmOf);
    for (const [name, run] of Object.entries(pack)) global[`_${name}`] = run;
    global._createSerializableSynchronizable = (one: unknown) => referTo(parcelOf(one), this.realm);
    this.installReanimated();
  }

  private now = () => this.start + (performance.now() - this.start) * HASTE;

  private realmOf = (id: number) => (id === UI ? this.realm : this.app);

  /** Whether something was moved a moment ago. */
  isMoving = () => performance.now() < this.busyUntil;

  /** Worklets' native module, as the app or the UI thread itself sees it. */
  worklets(home: Realm) {
    const runOn = (id: number, worklet: unknown) => {
      // What a worklet gives back is packed already.
      const result = parcelOf(worklet).unpack(this.realmOf(id))();
      return parcelOf(result).unpack(home);
    };
    return {
      ...packing(home, this.realmOf),
      loadUnpackers: (...parts: string[]) => {
        for (let part = 0; part < parts.length; part += 3) this.realm.run<() => void>(`(${parts[part]}\n)`)();
      },
      registerCustomSerializable: (determine: unknown, pack: unknown, unpack: unknown, typeId: number) => {
        const registry = this.realm.global.__customSerializationRegistry;
        const [a, b, c] = [determine, pack, unpack].map((one) => parcelOf(one).unpack(this.realm));
        registry[typeId] = { determine: a, pack: b, unpack: c };
      },
      createCustomSerializable: (data: unknown, typeId: number) => {
        const packed = parcelOf(data);
        const unpack = (where: Realm) => where.global.__customSerializableUnpacker(packed.unpack(where), typeId);
        return referTo({ unpack }, home);
      },
      scheduleOnRN: (run: unknown, args: unknown) => {
        const [called, given] = [parcelOf(run), args === undefined ? [] : (parcelOf(args) as PackedList).items];
        this.timers.soon(() => called.unpack(this.app)(...given.map((one) => one.unpack(this.app))));
      },
      scheduleOnUI: (worklets: unknown) => {
        const { items } = parcelOf(worklets) as PackedList;
        this.timers.soon(() => {
          for (const worklet of items) worklet.unpack(this.realm)();
          this.realm.global.__callMicrotasks?.();
        });
      },
      runOnUISync: (worklet: unknown) => runOn(UI, worklet),
      runOnRuntimeSyncWithId: runOn,
      scheduleOnRuntimeWithId: (id: number, worklet: unknown) =>
        void this.timers.soon(() => parcelOf(worklet).unpack(this.realmOf(id))()),
      handlePromise: (settle: unknown, value: unknown) => {
        const [called, given] = [parcelOf(settle), parcelOf(value)];
        this.timers.soon(() => called.unpack(this.app)(given.unpack(this.app)));
      },
      reportFatalErrorOnJS: (message: string, stack: string, name: string) => {
        throw Object.assign(new Error(message), { stack, name });
      },
      getStaticFeatureFlag: flag,
      setDynamicFeatureFlag() {},
      getUIRuntimeHolder: () => new home.global.Object(),
      getUISchedulerHolder: () => new home.global.Object(),
    };
  }

  /** Reanimated's native module, as the app sees it. Transitions and keyframes of CSS are at their end at once. */
  reanimated() {
    const nothing = () => {};
    return {
      getStaticFeatureFlag: flag,
      setDynamicFeatureFlag: nothing,
      registerEventHandler: (worklet: unknown, event: string, tag: number) => {
        this.handlers.set(++this.lastHandler, { worklet: parcelOf(worklet), event, tag });
        return this.lastHandler;
      },
      unregisterEventHandler: (id: number) => void this.handlers.delete(id),
      getSettledUpdates: () => this.app.copy(this.moved.settled()),
      getViewProp: nothing,
      subscribeForKeyboardEvents: () => -1,
      unsubscribeFromKeyboardEvents: nothing,
      registerSensor: () => -1,
      unregisterSensor: nothing,
      configureLayoutAnimationBatch: nothing,
      setShouldAnimateExitingForTag: nothing,
      setViewStyle: nothing,
      markNodeAsRemovable: nothing,
      unmarkNodeAsRemovable: nothing,
      registerCSSKeyframes: nothing,
      unregisterCSSKeyframes: nothing,
      applyCSSAnimations: nothing,
      unregisterCSSAnimations: nothing,
      runCSSTransition: nothing,
      unregisterCSSTransition: nothing,
      registerPseudoStyles: nothing,
      unregisterPseudoStyles: nothing,
    };
  }

  /** Worklets hear of an event before the app does. */
  event = (tag: number, type: string, payload: object) => {
    const event = type.replace(/^top/, 'on');
    for (const handler of this.handlers.values()) {
      if (handler.event !== event || (handler.tag !== -1 && handler.tag !== tag)) continue;
      const { global } = this.realm;
      global.__frameTimestamp = this.now();
      handler.worklet.unpack(this.realm)(this.now(), this.realm.copy({ ...payload, eventName: event }));
      global.__callMicrotasks?.();
      global.__frameTimestamp = undefined;
    }
  };

  private installReanimated() {
    const { measure } = measuring(this.surface);
    Object.assign(this.realm.global, {
      _getAnimationTimestamp: this.now,
      _updateProps: (changes: { shadowNodeWrapper: ShadowNode; updates: Props }[]) => {
        for (const { shadowNodeWrapper, updates } of changes) {
          const view = this.surface.find(shadowNodeWrapper.family);
          if (view) this.moved.move(view, { ...updates });
        }
        this.busyUntil = performance.now() + 4 * FRAME_MS;
      },
      _measure: (node: ShadowNode) => {
        let result = null;
        measure(node, (x, y, width, height, pageX, pageY) => (result = { x, y, width, height, pageX, pageY }));
        return this.realm.copy(result);
      },
      _dispatchCommand: (node: ShadowNode, name: string, args: unknown[]) => {
        const view = this.surface.find(node.family);
        if (view) this.command(view, name, [...args]);
      },
      _obtainProp: (node: ShadowNode, name: string) => String(this.surface.find(node.family)?.props[name]),
      _maybeFlushUIUpdatesQueue() {},
      _setGestureState() {},
      _notifyAboutProgress() {},
      _notifyAboutEnd() {},
    });
  }
}
