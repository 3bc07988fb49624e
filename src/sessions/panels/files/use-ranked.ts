import { useEffect, useState } from 'react';

import type { FileList } from '@/data/sessions/working-copy';

import { rankFiles } from './rank-files';

const MOST_NAMES = 80;

export interface Ranked extends FileList {
  query: string;
}

/** The files of the list that match best. Those of the last query stay until the new ones are ready. */
export function useRanked(list: FileList | undefined, query: string): Ranked | undefined {
  const [ranked, setRanked] = useState<Ranked>();
  useEffect(() => {
    if (!list) return;
    const ranking = new AbortController();
    void rankFiles(list.files, query, MOST_NAMES, ranking.signal).then(
      (files) => files && setRanked({ files, truncated: list.truncated, query }),
    );
    return () => ranking.abort();
  }, [list, query]);
  return ranked;
}
