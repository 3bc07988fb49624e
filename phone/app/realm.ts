// A JavaScript world of its own, for the app or for its UI thread: like the phone's engine, it knows neither Node nor a
// browser.
import { types } from 'node:util';
import vm from 'node:vm';

/** Functions that this engine has, and the phone's lacks. */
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
    // To the app, a failure in the phone itself or on its UI thread is an error like any other.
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

  /** A copy of the data made of this world's own objects, as some code looks at an object's prototype. */
  copy<T>(value: T): T {
    return value === undefined ? value : this.global.JSON.parse(JSON.stringify(value));
  }
}
