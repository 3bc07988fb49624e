// What travels between the app and its UI thread. Each has a world of its own, so everything is packed in one and
// unpacked in the other, as the native half of Worklets does it.
import type { Realm } from '../app/realm';

export type Parcel = { unpack(where: Realm): any };

/** The objects that stand for parcels in either world. */
const parcels = new WeakMap<object, Parcel>();

export function parcelOf(reference: unknown): Parcel {
  if (reference === undefined) return plain(undefined);
  const parcel = parcels.get(reference as object);
  if (!parcel) throw new Error('[Worklets] Expected something that was made for the other thread.');
  return parcel;
}

/** Gives a world something to hold the parcel by. */
export function referTo(parcel: Parcel, where: Realm): object {
  const reference = new where.global.Object();
  reference.__serializableRef = true;
  parcels.set(reference, parcel);
  return reference;
}

export const plain = (value: unknown): Parcel => ({ unpack: () => value });

const unpackAll = (references: Parcel[], where: Realm) =>
  where.global.Array.from(references, (one: Parcel) => one.unpack(where));

/** Unpacked once for each world, and the same object from then on. */
function kept(parcel: Parcel): Parcel {
  const values = new Map<Realm, unknown>();
  return {
    unpack(where) {
      if (!values.has(where)) values.set(where, parcel.unpack(where));
      return values.get(where);
    },
  };
}

type References = Record<string, unknown>;

function objectOf(fields: References): Parcel {
  const packed = Object.entries(fields).map(([name, reference]) => [name, parcelOf(reference)] as const);
  return {
    unpack(where) {
      const object = new where.global.Object();
      for (const [name, parcel] of packed) object[name] = parcel.unpack(where);
      return object;
    },
  };
}

export function arrayOf(references: unknown[]): Parcel & { items: Parcel[] } {
  const items = Array.from(references, parcelOf);
  return { items, unpack: (where) => unpackAll(items, where) };
}

function worklet(fields: References): Parcel {
  const packed = objectOf(fields);
  return { unpack: (where) => where.global.__valueUnpacker(packed.unpack(where), 'Worklet') };
}

/** Made when first asked for, in the world that asks. */
function initializer(fields: References): Parcel {
  const packed = objectOf(fields);
  return kept({ unpack: (where) => where.global.__valueUnpacker(packed.unpack(where), 'Handle') });
}

/** A function of one world. The other can only ask for it to be called. */
function remoteFunction(home: Realm, run: unknown, name: string | undefined): Parcel {
  const parcel: Parcel = {
    unpack(where) {
      if (where === home) return run;
      const guard = where.global.__remoteFunctionUnpacker(name);
      parcels.set(guard, parcel);
      return guard;
    },
  };
  return parcel;
}

interface Synchronizable extends Parcel {
  value: Parcel;
}

function synchronizable(value: Parcel): Synchronizable {
  const parcel: Synchronizable = {
    value,
    unpack: (where) => where.global.__synchronizableUnpacker(referTo(parcel, where)),
  };
  return parcel;
}

/** A value that lives in one world, of which the other has a remote control. */
function shareable(host: Realm, hostId: number, initial: Parcel, decorateHost: Parcel, decorateGuest: Parcel): Parcel {
  const atHome = kept({
    unpack: (where) => where.global.__shareableHostUnpacker(initial.unpack(where), decorateHost.unpack(where)),
  });
  const parcel: Parcel = {
    unpack: (where) =>
      where === host
        ? atHome.unpack(where)
        : where.global.__shareableGuestUnpacker(hostId, referTo(parcel, where), decorateGuest.unpack(where)),
  };
  return parcel;
}

/** How either world packs its values: the part of Worklets' native module that both have. */
export function packing(home: Realm, realmOf: (id: number) => Realm) {
  const refer = (parcel: Parcel) => referTo(parcel, home);
  const value = (one: unknown) => refer(plain(one));
  const made = (name: string, ...given: Parcel[]) =>
    refer({ unpack: (where) => new where.global[name](...given.map((one) => one.unpack(where))) });
  return {
    createSerializableString: value,
    createSerializableNumber: value,
    createSerializableBoolean: value,
    createSerializableBigInt: value,
    createSerializableUndefined: () => value(undefined),
    createSerializableNull: () => value(null),
    createSerializableHostObject: value,
    createSerializableObject: (fields: References, retain = false) =>
      refer(retain ? kept(objectOf(fields)) : objectOf(fields)),
    createSerializableLEGACY: (fields: References) => refer(fields.__workletHash ? worklet(fields) : objectOf(fields)),
    createSerializableTurboModuleLike: (fields: References) => refer(objectOf(fields)),
    createSerializableArray: (items: unknown[]) => refer(arrayOf(items)),
    createSerializableMap: (keys: unknown[], values: unknown[]) =>
      made('Map', arrayOf(Array.from(keys, (key, index) => refer(arrayOf([key, values[index]]))))),
    createSerializableSet: (values: unknown[]) => made('Set', arrayOf(values)),
    createSerializableRegExp: (pattern: string, flags: string) => made('RegExp', plain(pattern), plain(flags)),
    createSerializableError: (name: string, message: string, stack?: string) =>
      refer({ unpack: (where) => Object.assign(new where.global.Error(message), { name, stack }) }),
    createSerializableArrayBuffer: value,
    createSerializableArrayBufferView: (type: string, buffer: ArrayBuffer, offset: number, size: number) =>
      made(type, plain(buffer), plain(offset), plain(size)),
    createSerializableInitializer: (fields: References) => refer(initializer(fields)),
    createSerializableNonWorkletFunction: (run: unknown, name?: string) => refer(remoteFunction(home, run, name)),
    createSerializableWorklet: (fields: References) => refer(kept(worklet(fields))),
    createSynchronizable: (initial: unknown) => refer(synchronizable(parcelOf(initial))),
    synchronizableGetDirty: (one: unknown) => (parcelOf(one) as Synchronizable).value.unpack(home),
    synchronizableGetBlocking: (one: unknown) => (parcelOf(one) as Synchronizable).value.unpack(home),
    synchronizableSetBlocking(one: unknown, next: unknown) {
      (parcelOf(one) as Synchronizable).value = parcelOf(next);
    },
    synchronizableLock() {},
    synchronizableUnlock() {},
    createShareable(hostId: number, initial: unknown, atOnce: boolean, decorateHost: unknown, decorateGuest: unknown) {
      const host = realmOf(hostId);
      const parcel = shareable(host, hostId, parcelOf(initial), parcelOf(decorateHost), parcelOf(decorateGuest));
      if (atOnce) parcel.unpack(host);
      return refer(parcel);
    },
  };
}
