// A stand-in for an Android phone. The app's real release bundle runs on it, is laid out as on a phone, and can be used
// as with a finger. `startPhone` makes one.
import fs from 'node:fs';

import { getConfig } from 'expo/config';

import type { Hub } from '../local-hub/hub';
import type { Disk } from './app/disk';
import type { Intent } from './app/intent';
import { tappedPush } from './app/intent';
import type { ChosenFile } from './app/pickers';
import { RunningApp } from './app/running-app';
import { loadBundle } from './bundle';
import { now } from './clock';
import { Device } from './device';
import type { Display } from './display';
import { DISPLAY } from './display';
import type { Fault } from './faults';
import { layoutFaults } from './faults';
import { loadYoga } from './layout/yoga';
import { watchMoves } from './moves';
import { listenTo } from './natives/read-out';
import type { Touched } from './natives/touch';
import { tellTouch, touchedAt } from './natives/touch';
import { shownIn } from './natives/windows';
import { Camera } from './picture/camera';
import { page } from './picture/page';
import { isDisabled, keyAround, named, nameOf, visiblePart, wordsIn } from './sight';
import { loadShaper } from './text/fonts';
import { boxOf } from './tree/geometry';
import type { Frame, View } from './tree/view';
import { ancestorsOf, isScrollView } from './tree/view';

export interface PhoneOptions extends Partial<Omit<Display, 'width' | 'height'>> {
  hub: { hub: Hub; address: string };
  window?: { width: number; height: number };
}

const SIGN_IN = 'orvane.signIn';
const PATIENCE_MS = 10_000;
const LOOK_AGAIN_MS = 15;
/** If nothing has happened for this long, the app counts as done. */
const STILL_MS = 60;
const LONG_PRESS_MS = 550;
/** For this long something may be in the way of a finger. */
const HOLD_UP_MS = 2000;

/** `app.config.ts` with what its plugins add. */
const { exp: CONFIG } = getConfig('.', { skipSDKVersionRequirement: true });

/** Whether the app's native project gets what this plugin of its own does. */
const hasPlugin = (name: string) => CONFIG.plugins?.includes(`./modules/${name}.plugin.js`);

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export async function startPhone({ hub, window = DISPLAY, ...display }: PhoneOptions): Promise<Phone> {
  await Promise.all([loadShaper(), loadYoga()]);
  return new Phone(hub, { ...DISPLAY, ...display, width: window.width, height: window.height });
}

export class Phone {
  private running: RunningApp | undefined;
  readonly device = new Device();
  /** Only a real build asks for leave to notify. */
  isTestBuild = true;
  /** What has started the app. */
  private firstIntent: Intent | undefined;
  private readonly camera: Camera;
  private heard: Fault[] = [];
  /** What would have ended the app on a phone. */
  readonly crashes: string[] = [];
  private movesOfKeys: () => string[] = () => [];

  constructor(
    /** The phone's hub. The app hears of whatever a test makes happen there. */
    readonly hub: PhoneOptions['hub'],
    readonly display: Display,
  ) {
    this.camera = new Camera(display);
  }

  /** The app, which starts when it is first needed. */
  get app(): RunningApp {
    return this.running ?? this.start({});
  }

  private start(intent: Intent) {
    this.firstIntent = intent;
    this.running = new RunningApp({
      bundle: loadBundle(),
      display: this.display,
      config: { ...CONFIG, extra: { ...CONFIG.extra, hub: this.hub.address, testBuild: this.isTestBuild } },
      device: this.device,
      intent,
      onFault: (what) => void this.heard.push({ kind: 'log', what }),
      onCrash: (what) => {
        if (this.crashes.includes(what)) return;
        this.crashes.push(what);
        this.heard.push({ kind: 'log', what: `crash: ${what}` });
      },
    });
    this.movesOfKeys = watchMoves(this.running, this.display);
    return this.running;
  }

  /** Android gives an app that it has ended its first intent again, unless the app forgets it. */
  private startAgain = () => this.start((!hasPlugin('old-intent') && this.firstIntent) || {});

  /** Keeps a sign-in on the phone, as if this person had used the app before. */
  async signIn(personId: string) {
    this.stop();
    const { token } = this.hub.hub.startSession(personId);
    this.device.secrets.set(SIGN_IN, JSON.stringify({ hub: this.hub.address, token }));
    await this.rest();
  }

  /** Opens a route, as a link does. */
  open = (address: string) => this.receive({ url: `orvane://${address}` });

  /** Taps a notification that the hub has pushed with this data. */
  tapPush = (data: Record<string, string>) => this.receive(tappedPush(data));

  private async receive(intent: Intent) {
    if (this.running) this.running.receive(intent);
    // An app that was ended is still among the recent ones, with its first intent.
    else this.start({ ...intent, isLate: this.firstIntent !== undefined && !hasPlugin('new-intent') });
    await this.rest();
  }

  /** Goes to another app. This one stays in the background. */
  async leave() {
    this.app.pause();
    await this.rest();
  }

  /** Chooses the app among the recent ones. If Android has ended it, it starts again. */
  async comeBack() {
    if (this.running) this.running.resume();
    else this.startAgain();
    await this.rest();
  }

  /** Changes the size of texts in the phone's settings, and comes back. Without the plugin Android starts the screens anew. */
  async setFontScale(fontScale: number) {
    await this.leave();
    this.display.fontScale = fontScale;
    if (hasPlugin('steady-screens')) this.app.fontScaleChanged();
    else this.stop();
    await this.comeBack();
  }

  /** Chooses files in the picker that the app has opened, or takes a photo. Without a file the person only goes back. */
  async pick(...files: ChosenFile[]) {
    const { picker } = this.device;
    if (!picker) throw new Error('The app has opened no picker.');
    this.device.picker = null;
    if (picker.photo && files[0]) this.device.disk.write(picker.photo, files[0].buffer);
    if (this.running) picker.choose(files);
    await this.comeBack();
  }

  /** Waits until the app has heard from the hub, has drawn it and moves no more. */
  async rest() {
    const { events, network, surface, isMoving } = this.app;
    const start = now();
    for (let still = 0; still < STILL_MS && now() < start + PATIENCE_MS;) {
      await events.arrived();
      await pause(LOOK_AGAIN_MS);
      const quiet = now() - Math.max(start, surface.lastDrawing, network.lastAnswer);
      still = network.running > 0 || isMoving() ? 0 : quiet;
    }
  }

  /** Presses what has this test id, label or text. Fails when a finger could not. */
  async press(name: string) {
    const [dialog] = this.app.dialogs;
    if (dialog) return this.answer(name);
    const { touched, at } = await this.touch(name);
    this.lift(touched, at);
    await this.rest();
  }

  /** Keeps the finger on it until the app takes it for a long press. */
  async hold(name: string) {
    const { touched, at } = await this.touch(name);
    await pause(LONG_PRESS_MS);
    this.lift(touched, at);
    await this.rest();
  }

  /** Drags a finger across it by so many points, where the app has a gesture for that. */
  swipe = (name: string, x: number, y = 0) => this.gesture('PanGestureHandler', name, { x, y });

  /** The same with two quick taps. */
  doubleTap = (name: string) => this.gesture('TapGestureHandler', name, { x: 0, y: 0 });

  private async gesture(kind: string, name: string, way: { x: number; y: number }) {
    const { gestures } = this.app;
    const { touched } = await this.reach(name);
    for (const view of [touched.view, ...ancestorsOf(touched.view)]) {
      const gesture = gestures.of(view).find((one) => one.kind === kind);
      if (!gesture) continue;
      await gestures.make(gesture, view, way);
      return this.rest();
    }
    throw new Error(`"${name}" has no such gesture.`);
  }

  /** Makes every gesture that the screen knows, and gives what went wrong with them. */
  async tryGestures(): Promise<Fault[]> {
    const { gestures, windows } = this.app;
    const found = [...shownIn(windows.front())].flatMap((view) => gestures.of(view).map((one) => ({ view, one })));
    if (found.length === 0) return [];
    for (const { view, one } of found) await gestures.make(one, view);
    await this.rest();
    // Whatever they have moved was meant to move.
    this.movesOfKeys();
    return this.heard.splice(0);
  }

  /** Writes into a field, letter by letter, where its caret stands. */
  async type(name: string, text: string) {
    const { fields, events, keyboard } = this.app;
    const field = await this.find(name);
    if (fields.focused !== field || isDisabled(field)) await this.press(name);
    if (keyboard.height === 0) keyboard.show();
    if (fields.focused !== field) throw new Error(`"${name}" does not take the caret.`);
    for (const letter of text) {
      fields.compose(field, letter);
      await events.arrived();
    }
    await this.rest();
  }

  /** Puts the caret somewhere in the field. */
  async select(name: string, at: number) {
    this.app.fields.select(await this.find(name), at);
    await this.rest();
  }

  /** What stands in a field, with a bar where the caret is. */
  async written(name: string) {
    const field = await this.find(name);
    const { start } = this.app.fields.selectionIn(field);
    const text = this.app.fields.textIn(field);
    return `${text.slice(0, start)}|${text.slice(start)}`;
  }

  /** Scrolls the thing of that name, downwards by this many points. */
  async scroll(name: string, by: number) {
    const view = await this.find(name);
    const inside = [...ancestorsOf(view)];
    const scrolled = isScrollView(view) ? view : (view.children.find(isScrollView) ?? inside.find(isScrollView));
    if (!scrolled) throw new Error(`"${name}" stands in nothing that scrolls.`);
    const across = scrolled.is('AndroidHorizontalScrollView');
    await this.app.scrollViews.drag(scrolled, { x: across ? by : 0, y: across ? 0 : by });
    await this.rest();
  }

  /** Chooses another day or time in the system's dialog. */
  async chooseDate(date: Date) {
    const dialog = this.app.dialogs.at(-1);
    if (dialog?.value === undefined) throw new Error('No dialog asks for a day or a time.');
    dialog.value = date.getTime();
    await this.press('OK');
  }

  /** Android's Back. */
  async back() {
    const { dialogs, windows, keyboard } = this.app;
    const dialog = dialogs.pop();
    if (dialog) dialog.cancel();
    else if (keyboard.height > 0) keyboard.hide();
    else if (!windows.back()) this.app.emit('hardwareBackPress', {});
    await this.rest();
  }

  /** Waits for something to come into sight. */
  async see(name: string) {
    await this.find(name);
  }

  /** Where something lies in the window, in points. */
  place = async (name: string) => boxOf(await this.find(name));

  /** Where the caret is in the window, or null when the person could not see it. */
  caret(): Frame | null {
    const { fields, caret } = this.app;
    const field = fields.focused;
    const part = field && visiblePart(field, this.frame);
    if (!part) return null;
    const { x, y, height } = caret.placeIn(field);
    const box = boxOf(field);
    const at = { x: box.x + x, y: box.y + y - height, width: 1, height };
    return at.y >= part.y - 1 && at.y + height <= part.y + part.height + 1 ? at : null;
  }

  /** The words on the screen, from top to bottom. */
  words(): string[] {
    const seen = [...shownIn(this.app.windows.front())].flatMap((view) => {
      const part = view.is('RCTText') && visiblePart(view, this.frame);
      return part ? [{ ...part, words: wordsIn(view) }] : [];
    });
    return seen.sort((one, other) => one.y - other.y || one.x - other.x).map(({ words }) => words);
  }

  /** Gives what a screen reader reads out by itself from now on. */
  listen = () => listenTo(this.app.surface);

  /** Whether something of that name can be seen just now. */
  shows = (name: string) => this.sights(name).length > 0;

  async picture(file: string) {
    const { app } = this;
    const { surface, windows, fonts, fields, layout, keyboard, caret } = app;
    const faces = fonts.entries().map(([name, font]): [string, string] => [name, this.camera.offerFile(font)]);
    const html = page([surface.root, ...windows.modals], faces, {
      display: this.display,
      layout,
      keyboard: keyboard.height,
      focused: fields.focused,
      caretIn: (field) => caret.placeIn(field),
      imageAddress: ({ uri, headers }) => this.camera.offer(uri, () => load(uri, headers, this.device.disk)),
    });
    await this.camera.take(html, file);
  }

  /** What is wrong with the screen, and what went wrong since the last time somebody asked. */
  faults(): Fault[] {
    const heard = this.heard;
    this.heard = [];
    const moved = this.movesOfKeys().map((what): Fault => ({ kind: 'moved', what }));
    return [...heard, ...moved, ...layoutFaults(this.app, this.display)];
  }

  /** Leaves no room on the phone for anything that the app writes, until it is called with false. */
  fillDisk(isFull = true) {
    this.device.disk.isFull = isFull;
  }

  /** Ends the app as Android does when it needs the room. What the phone keeps for it lasts. */
  stop() {
    this.running?.end();
    this.running = undefined;
  }

  async close() {
    this.stop();
    this.device.disk.remove();
    await this.camera.close();
  }

  private sights(name: string) {
    return named(this.app.windows.front(), name).filter((view) => visiblePart(view, this.frame));
  }

  /** What of the window the keyboard leaves free. */
  private get frame() {
    const { width, height } = this.display;
    return { x: 0, y: 0, width, height: height - this.app.keyboard.height };
  }

  private async find(name: string): Promise<View> {
    const end = now() + PATIENCE_MS;
    for (;;) {
      if (!this.app.isInFront) throw new Error('The app is in the background.');
      const [seen] = this.sights(name);
      if (seen) return seen;
      if (now() > end) {
        const [hidden] = named(this.app.windows.front(), name);
        throw new Error(hidden ? `"${name}" is off the screen.` : `There is no "${name}" on the screen.`);
      }
      await pause(LOOK_AGAIN_MS);
    }
  }

  /** Where a finger goes to press something, and what it meets there. A person waits a moment for what is in the way. */
  private async reach(name: string) {
    await this.find(name);
    for (const end = now() + HOLD_UP_MS; ; await pause(LOOK_AGAIN_MS)) {
      const reached = this.tryReach(name);
      if (typeof reached !== 'string') return reached;
      if (now() > end) throw new Error(reached);
    }
  }

  /** Gives a sentence when it cannot be pressed. */
  private tryReach(name: string): string | { touched: Touched; at: { x: number; y: number } } {
    const views = this.sights(name);
    const [view] = views;
    if (!view) return `"${name}" has left the screen.`;
    const keys = new Set(views.flatMap((one) => keyAround(one) ?? []));
    if (keys.size > 1) return `"${name}" is the name of several keys: ${[...keys].map(nameOf).join(', ')}.`;
    if (isDisabled(view)) return `"${name}" is disabled.`;
    const { x, y, width, height } = visiblePart(view, this.frame)!;
    const at = { x: x + width / 2, y: y + height / 2 };
    const touched = touchedAt(this.app.windows.front(), at.x, at.y, this.display.density);
    if (!touched) return `Nothing can be pressed at "${name}".`;
    const isIn = (one: View, other: View) => one === other || [...ancestorsOf(one)].includes(other);
    if (!isIn(touched.view, view) && !isIn(view, touched.view))
      return `"${name}" is covered by "${nameOf(touched.view)}".`;
    return { touched, at };
  }

  /** Puts a finger on it. None lies quite still. */
  private async touch(name: string) {
    const { events } = this.app;
    const { touched, at } = await this.reach(name);
    tellTouch(events, 'Start', touched, at);
    await events.arrived();
    tellTouch(events, 'Move', touched, { x: at.x + 0.4, y: at.y + 0.6 });
    await events.arrived();
    return { touched, at };
  }

  private lift(touched: Touched, at: { x: number; y: number }) {
    const { events } = this.app;
    tellTouch(events, 'End', touched, at);
    const { view } = touched;
    if (view.is('AndroidSwitch') && view.props.enabled !== false) {
      events.send(view.family, 'topChange', { value: !view.props.on });
    }
  }

  private async answer(name: string) {
    const dialog = this.app.dialogs.pop()!;
    const key = dialog.keys.find(({ label }) => label.toLowerCase() === name.toLowerCase());
    if (!key) throw new Error(`A dialog asks "${dialog.title}", and has no key "${name}".`);
    key.press();
    await this.rest();
  }
}

async function load(uri: string, headers: Record<string, string> | undefined, disk: Disk) {
  if (uri.startsWith('file:')) return { body: fs.readFileSync(disk.at(uri)), type: 'image/png' };
  if (!uri.startsWith('http')) return null;
  const answer = await fetch(uri, { headers });
  const type = answer.headers.get('content-type') ?? 'image/png';
  return answer.ok ? { body: Buffer.from(await answer.arrayBuffer()), type } : null;
}
