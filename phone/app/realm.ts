// A JavaScript world of its own, for the app or for its UI thread: like the phone's engine, it knows neither Node nor a
// browser.
import { types } from 'node:util';
import vm from 'node:vm';

/** What the phone's engine lacks, and this one has. */
const LACKING = {
  '': ['WebAssembly', 'SharedArrayBuffer', 'Atomics'],
  Object: ['groupBy'],
  Map: ['groupBy'],
  Array: ['fromAsync'],
  'Array.prototype': ['toSorted'],
  RegExp: ['escape'],
  Intl: [
    ...['RelativeTimeFormat', 'ListFormat', 'PluralRules', 'Segmenter', 'DisplayNames', 'DurationFormat', 'Locale'],
    'supportedValuesOf',
  ],
};

export class Realm {
  readonly context: vm.Context;
  /** The world's own global object. Anything may be in it. */
  readonly global: Record<string, any>;

  constructor(name: string) {
    this.context = vm.createContext({}, { name });
    this.global = vm.runInContext('globalThis', this.context);
    this.global.global = this.global;
    // What fails in the phone itself, or on its UI thread, is an error to the app too.
    const { Error: OwnError } = this.global;
    const isOwn = Function.prototype[Symbol.hasInstance];
    Object.defineProperty(OwnError, Symbol.hasInstance, {
      value(this: unknown, value: unknown) {
        return isOwn.call(this, value) || (this === OwnError && types.isNativeError(value));
      },
    });
    for (const [owner, names] of Object.entries(LACKING)) {
      vm.runInContext(
        names.map((lacking) => `delete globalThis${owner && `.${owner}`}.${lacking};`).join(''),
        this.context,
      );
    }
  }

  run<T>(code: string | vm.Script): T {
    return typeof code === 'string' ? vm.runInContext(code, this.context) : code.runInContext(this.context);
  }

  /** The same data, made of this world's own objects: some code asks who an object's parents are. */
  copy<T>(value: T): T {
    return value === undefined ? value : this.global.JSON.parse(JSON.stringify(value));
  }
}
