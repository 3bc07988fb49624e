/*
 * Lists the designs of one project as rows of a card, and a press on a row opens that design. The
 * query's result passes through `QueryState`, which gets three placeholder rows and the notice for
 * an empty list.
 */
import { useQuery } from '@tanstack/react-query';
import type { ReactElement } from 'react';

import { designsQuery } from '@/data/designs/queries';
import { DESIGN_WORDS, designLine } from '@/data/designs/words';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';

/**
 * `top` comes from the caller and stands outside `QueryState`, so it is drawn whether or not the
 * designs have been read.
 */
export function DesignsPane({ projectId, top }: { projectId: string; top: ReactElement }) {
  // Out of focus, the pane does not follow the cache.
  const list = useQuery({ ...designsQuery(projectId), subscribed: useFocused() });
  return (
    <ScrollPage testID="designs" onRefresh={list.refetch}>
      {top}
      <QueryState
        query={list}
        rows={3}
        empty={<EmptyState icon="palette" title={DESIGN_WORDS.noDesigns} body={DESIGN_WORDS.noDesignsBody} />}
      >
        {(designs) => (
          <RowCard>
            {designs.map((design) => (
              <ListRow
                key={design.id}
                testID={`design-${design.id}`}
                icon="palette"
                title={design.title}
                subtitle={designLine(design)}
                chevron
                onPress={() => go.design(design.id)}
              />
            ))}
          </RowCard>
        )}
      </QueryState>
    </ScrollPage>
  );
}
