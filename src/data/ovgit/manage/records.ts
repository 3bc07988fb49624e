// Searching, configuring, moving and deleting repositories. No screen makes these calls yet, and nothing reads the
// bodies and answers that have no type here.
import type { CommitSummary, Repository } from '@/data/repositories/records';

/** A repository on its way from GitHub to the hub. */
export interface RepositoryMove {
  /** "done" at its end. */
  step: string;
  /**
   * Ends the move just as "done" does, at whatever step it stands: `moveOver` then stops the
   * polling.
   */
  error?: string;
}

/**
 * Adds to the hub's table of calls by declaration merging and leaves no code at run time. The
 * import above makes this file a module, without which the block would declare the module afresh
 * instead of extending it.
 */
declare module '@/core/hub/calls' {
  // Each key is a method and a path, the same text that is given to `api`. Other files extend this
  // interface too, so a key repeated there with another type does not compile. An `unknown` answer
  // has to be narrowed before its fields can be read, while an `object` body lets any fields
  // through unchecked.
  interface HubCalls {
    'GET /repositories/{id}/last-commits': {
      /**
       * Without a path the top folder is meant; `lastCommitsQuery` turns its empty path into a
       * missing one.
       */
      query: { ref: string; path?: string };
      /**
       * Arrives as a list of pairs, which `lastCommitsQuery` turns into a map by name.
       */
      answer: { entries: { name: string; commit: CommitSummary }[] };
    };
    'GET /repositories/{id}/paths': { query: { ref: string }; answer: unknown };
    'GET /repositories/{id}/search': { query: { ref: string; q: string }; answer: unknown };
    'GET /repositories/{id}/languages': { query: { ref: string }; answer: unknown };
    'GET /repositories/{id}/blame': { query: { path: string; ref?: string }; answer: { lines: unknown[] } };
    'GET /repositories/{id}/releases': { answer: { releases: unknown[] } };
    'GET /repositories/{id}/pushes': { answer: { pushes: unknown[] } };
    'GET /repositories/{id}/move': { answer: RepositoryMove };
    'POST /repositories/{id}/move': { body: object; answer: RepositoryMove };
    'PUT /repositories/{id}/star': { answer: void };
    'DELETE /repositories/{id}/star': { answer: void };
    'DELETE /repositories/{id}/branch-details': { query: { name: string }; answer: void };
    'PATCH /repositories/{id}/branch-protection': { body: object; answer: unknown };
    'PATCH /repositories/{id}/default-branch': { body: { branch: string }; answer: unknown };
    'PATCH /repositories/{id}/rules': { body: { require_pull: boolean }; answer: Repository };
    'PATCH /repositories/{id}/mirror': { body: { mirror_back: boolean }; answer: Repository };
    'POST /repositories/{id}/releases': { body: object; answer: unknown };
    'POST /repositories/{id}/pulls': { body: object; answer: unknown };
    'POST /projects/{id}/repositories/hosted': { body: object; answer: Repository };
    'GET /orvane-pulls/{id}/merge-check': { answer: unknown };
    'POST /orvane-pulls/{id}/comments': { body: { body: string }; answer: unknown };
  }
}
