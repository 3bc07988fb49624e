// The classes that Expo's native modules are made of. Each phone has its own, since the app may add to them.
type Listener = (...args: unknown[]) => void;

export function expoCore() {
  class EventEmitter {
    /** Made late: the app's subclasses add listeners in their own time. */
    private listeners: Map<string, Set<Listener>> | undefined;

    addListener(event: string, listener: Listener) {
      const all = (this.listeners ??= new Map());
      if (!all.has(event)) all.set(event, new Set());
      all.get(event)!.add(listener);
      return { remove: () => this.removeListener(event, listener) };
    }
    removeListener(event: string, listener: Listener) {
      this.listeners?.get(event)?.delete(listener);
    }
    removeAllListeners(event: string) {
      this.listeners?.delete(event);
    }
    emit(event: string, ...args: unknown[]) {
      for (const listener of [...(this.listeners?.get(event) ?? [])]) listener(...args);
    }
    listenerCount(event: string) {
      return this.listeners?.get(event)?.size ?? 0;
    }
    startObserving() {}
    stopObserving() {}
  }
  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {}
  class NativeModule extends EventEmitter {}
  return { EventEmitter, SharedObject, SharedRef, NativeModule };
}

export type ExpoCore = ReturnType<typeof expoCore>;
