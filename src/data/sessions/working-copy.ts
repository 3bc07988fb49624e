// What is read from a session's working copy beside its folders and its uncommitted diff. `repo` is empty for a session
// that names no repositories.
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { inRepo, threadDiffQuery, threadKeys } from '@/core/hub/threads/queries';

import type { DiffSource } from './diff-source';
import { sourceKey, sourceQuery } from './diff-source';

export interface ThreadTurn {
  /** The log event of the message that started it, and that message's words. */
  seq: number;
  text: string;
  /** From 1. */
  n: number;
  at: string;
}

export interface ThreadCommit {
  sha: string;
  summary: string;
  at: string;
}

export interface FileList {
  files: string[];
  /** The hub lists at most 20,000. */
  truncated: boolean;
}

/** A line that a search found. Lines and columns count from 1. */
export interface FileMatch {
  path: string;
  line: number;
  column: number;
  text: string;
}

export interface FileSearch {
  matches: FileMatch[];
  truncated: boolean;
}

export interface FileSearchOptions {
  query: string;
  case?: boolean;
  word?: boolean;
  regex?: boolean;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/turns': { answer: { turns: ThreadTurn[] } };
    /** The commits that the branch adds to its base. */
    'GET /threads/{id}/commits': { query: { repo?: string }; answer: { commits: ThreadCommit[] } };
    'GET /threads/{id}/file-list': { query: { repo?: string }; answer: FileList };
    'GET /threads/{id}/file-search': {
      query: { q: string; repo?: string; case?: true; word?: true; regex?: true };
      answer: FileSearch;
    };
  }
}

export function reviewDiffQuery(id: string, source: DiffSource, repo: string, ignoreWhitespace = false) {
  const shared = threadDiffQuery(id, source.kind, repo);
  if (!ignoreWhitespace && (source.kind === 'uncommitted' || source.kind === 'turn')) return shared;
  const range = { ...sourceQuery(source), ignore_whitespace: ignoreWhitespace || undefined };
  return hubQuery(
    [...threadKeys.copy(id), 'review', sourceKey(source), repo, ignoreWhitespace ? 'no-space' : 'all'],
    () => api.GET('/threads/{id}/diff', inRepo(id, repo, range)),
    { retry: false },
  );
}

export const threadTurnsQuery = (id: string) =>
  hubListQuery([...threadKeys.copy(id), 'turns'], 'turns', () => api.GET('/threads/{id}/turns', pathOf(id)));

export const threadCommitsQuery = (id: string, repo: string) =>
  hubListQuery(
    [...threadKeys.copy(id), 'commits', repo],
    'commits',
    () => api.GET('/threads/{id}/commits', inRepo(id, repo, {})),
    { retry: false },
  );

export const fileListQuery = (id: string, repo: string) =>
  hubQuery(
    [...threadKeys.copy(id), 'file-list', repo],
    () => api.GET('/threads/{id}/file-list', inRepo(id, repo, {})),
    { retry: false },
  );

export function fileSearchQuery(id: string, repo: string, options: FileSearchOptions) {
  const asked = {
    q: options.query,
    case: options.case || undefined,
    word: options.word || undefined,
    regex: options.regex || undefined,
  };
  return hubQuery(
    [...threadKeys.copy(id), 'file-search', repo, options],
    () => api.GET('/threads/{id}/file-search', inRepo(id, repo, asked)),
    { retry: false },
  );
}
