// The hub's REST interface as one type. Each area declares its own calls beside its records:
//
//   declare module '@/core/hub/calls' {
//     interface HubCalls {
//       'GET /people/{id}': { query: { at?: string }; answer: PersonRecord };
//     }
//   }
//
// The client (`api`) is typed by them, and the local hub implements them, so the two cannot drift apart.

// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- areas fill it by declaration merging
export interface HubCalls {}

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** The names in the braces of a path: "id" and "seq" in "/threads/{id}/events/{seq}". */
export type PathNames<Path> = Path extends `${string}{${infer Name}}${infer Rest}` ? Name | PathNames<Rest> : never;

export type AnswerOf<Call> = Call extends { answer: infer Answer } ? Answer : unknown;

type PathOf<Key> = Key extends `${Method} ${infer Path}` ? Path : never;
type PathPart<Path> = [PathNames<Path>] extends [never]
  ? { path?: never }
  : { path: Record<PathNames<Path>, string | number> };
type QueryPart<Call> = Call extends { query: infer Query }
  ? Partial<Query> extends Query
    ? { query?: Query }
    : { query: Query }
  : { query?: never };
type BodyPart<Call> = Call extends { body: infer Body }
  ? { requestBody: { content: { 'application/json': Body } } }
  : { requestBody?: never };

/**
 * The error of a POST, which does something anew each time it is made. The other calls may be made twice, and have no type
 * of error. By this `useChange` knows which changes must say how they are found on the hub when their answer was lost.
 */
export interface PostError {
  error: object;
}

type ErrorPart<M> = M extends 'POST' ? { 400: { content: { 'application/json': PostError } } } : unknown;

type Operation<M, Path, Call> = BodyPart<Call> & {
  parameters: PathPart<Path> & QueryPart<Call>;
  responses: { 200: { content: { 'application/json': AnswerOf<Call> } } } & ErrorPart<M>;
};

/** The calls in the form that openapi-fetch reads. */
export type HubPaths = {
  [Path in PathOf<keyof HubCalls>]: {
    [M in Method as `${M} ${Path}` extends keyof HubCalls ? Lowercase<M> : never]: `${M} ${Path}` extends keyof HubCalls
      ? Operation<M, Path, HubCalls[`${M} ${Path}`]>
      : never;
  };
};
