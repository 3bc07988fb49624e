// What can go wrong between the app and the hub, on request.

export interface Fault {
  /** Wait before the call is carried out, in ms. */
  delay?: number;
  /** Wait with the answer, in ms. */
  late?: number;
  /** "request": the call never arrives. "answer": it is carried out, but nobody hears of it. */
  lose?: 'request' | 'answer';
  /** Refuse the call with this status. */
  status?: number;
  /** Carry the call out, and answer with this status, as a gateway that gave up would. */
  statusAfter?: number;
  /** Changes an answer's JSON on its way. */
  garble?: (answer: unknown) => unknown;
}

export class Faults {
  #rule: (call: string) => Fault | undefined = () => undefined;

  /** Asks `rule` about each call, given as "GET /me". */
  follow(rule: (call: string) => Fault | undefined) {
    this.#rule = rule;
  }

  /** One fault for every call that begins with `prefix`, until `clear`. */
  on(prefix: string, fault: Fault) {
    this.follow((call) => (call.startsWith(prefix) ? fault : undefined));
  }

  clear() {
    this.follow(() => undefined);
  }

  of(call: string): Fault {
    return this.#rule(call) ?? {};
  }
}
