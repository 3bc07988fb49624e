// How an area of the local hub answers its calls, typed by the very interface that the app calls.
import type { AnswerOf, HubCalls, PathNames } from '@/core/hub/calls';

import type { Company } from './company';
import type { Hub } from './hub';
import type { Session } from './hub-records';
import type { Person } from './seed';

type BodyOf<Call> = Call extends { body: infer Body } ? Body : undefined;

export interface Visit<Key extends keyof HubCalls = keyof HubCalls> {
  hub: Hub;
  path: Record<PathNames<Key>, string>;
  query: URLSearchParams;
  body: BodyOf<HubCalls[Key]>;
  request: Request;
  /** Headers for the answer. */
  headers: Headers;
}

export interface MemberVisit<Key extends keyof HubCalls = keyof HubCalls> extends Visit<Key> {
  session: Session;
  person: Person;
  /** The person's id as a member of the company. */
  userId: string;
  company: Company;
}

/** Somebody who reads. */
export type Visitor = Pick<MemberVisit, 'company' | 'userId'>;

type Answer<Key extends keyof HubCalls> = AnswerOf<HubCalls[Key]> | Promise<AnswerOf<HubCalls[Key]>>;

/** Calls that need nobody signed in. */
export type OpenCalls = { [Key in keyof HubCalls]?: (visit: Visit<Key>) => Answer<Key> };
/** Calls of a signed-in member, about the company that they are in. */
export type MemberCalls = { [Key in keyof HubCalls]?: (visit: MemberVisit<Key>) => Answer<Key> };
