// What the hub keeps outside its companies.
import type { PhoneApproval } from '@/account/approve/records';
import type { PushDeviceBody } from '@/core/hub/account/records';

export interface Session {
  token: string;
  personId: string;
  companyId: string;
  /** The password was right; the second factor is still to come. */
  awaitsSecondFactor: boolean;
  /** A one-time code that buys a session of its own for whoever knows the verifier behind the challenge. */
  grant?: { code: string; challenge: string };
  /** The phone that gets this session's pushes. */
  pushDevice?: PushDeviceBody & { id: string };
}

/** The hub's end of a live socket. */
export interface LiveSocket {
  send(text: string): void;
  close(code: number): void;
}

/** The hub's end of a socket on which the phone speaks as well. */
export interface DuplexSocket {
  send(data: string | Uint8Array): void;
  close(code: number, reason?: string): undefined;
}

/** Hears what comes from the phone's end. */
export interface SocketListener {
  receive?(text: string): void;
  leave(): void;
}

/** A screen that waits for an answer from its person's phone. */
export interface SignInRequest extends PhoneApproval {
  code: string;
  /** The one that the screen shows. */
  number: number;
  /** What the screen says when the person has answered. */
  outcome?: string;
}

export interface PublishedRelease {
  version: string;
  file: Uint8Array<ArrayBuffer>;
}
