import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';

import type { StartSheet } from './start-sheet';

interface WorktreeSheetProps extends StartSheet {
  on: boolean;
  /** Why the person cannot choose. */
  forced?: string;
  /** The branch from which the worktree would start. */
  base?: string;
  onToggle: (on: boolean) => void;
}

export function WorktreeSheet({ on, forced, base, onToggle, ...sheet }: WorktreeSheetProps) {
  return (
    <Sheet
      {...sheet}
      title="Where it works"
      action={<Key testID="worktree-done" label="Done" kind="ghost" size="sm" onPress={sheet.onClose} />}
    >
      <SheetRows>
        <ListRow
          testID="worktree-on"
          icon="branch"
          title="New worktree"
          subtitle={`Its own branch and folder${base ? `, ${base}` : ''}. Your checkout is left alone.`}
          subtitleLines={3}
          selected={on}
          onPress={() => onToggle(true)}
        />
        <ListRow
          testID="worktree-off"
          icon="folder"
          title="In the folder itself"
          subtitle={forced ?? 'Works on whatever is checked out there.'}
          subtitleLines={3}
          selected={!on}
          disabled={!!forced}
          onPress={() => onToggle(false)}
        />
      </SheetRows>
    </Sheet>
  );
}
