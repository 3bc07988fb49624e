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

export type BodyOf<Call> = Call extends { body: infer Body } ? Body : undefined;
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

type Operation<Path, Call> = BodyPart<Call> & {
  parameters: PathPart<Path> & QueryPart<Call>;
  responses: { 200: { content: { 'application/json': AnswerOf<Call> } } };
};

/** The calls in the form that openapi-fetch reads. */
export type HubPaths = {
  [Path in PathOf<keyof HubCalls>]: {
    [M in Method as `${M} ${Path}` extends keyof HubCalls ? Lowercase<M> : never]: `${M} ${Path}` extends keyof HubCalls
      ? Operation<Path, HubCalls[`${M} ${Path}`]>
      : never;
  };
};
