import { ListRow } from '@/ui/components/lists/list-row';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { SPACE } from '@/ui/theme/tokens';

import type { SheetProps } from './sheet';
import { Sheet, SheetRows } from './sheet';

export interface MenuAction {
  id: string;
  label: string;
  detail?: string;
  icon?: IconName;
  danger?: boolean;
  hidden?: boolean;
  onPress: () => void;
}

/** Its children stand above the actions. */
export interface ActionMenuProps extends Omit<SheetProps, 'onDismissed'> {
  actions: readonly MenuAction[];
}

/** A sheet with things to do. The chosen one runs when the sheet has gone, as it may open another sheet. */
export function ActionMenu({ actions, onClose, children, ...sheet }: ActionMenuProps) {
  const { closeThen, onDismissed } = useAfterDismiss(onClose);
  const shown = actions.filter((action) => !action.hidden);
  return (
    <Sheet {...sheet} onClose={onClose} onDismissed={onDismissed}>
      {children}
      <SheetRows inset={shown.some((action) => action.icon) ? undefined : SPACE.lg}>
        {shown.map((action) => (
          <ListRow
            key={action.id}
            testID={`action-${action.id}`}
            title={action.label}
            subtitle={action.detail}
            icon={action.icon}
            tone={action.danger ? 'danger' : 'text'}
            onPress={() => closeThen(action.onPress)}
          />
        ))}
      </SheetRows>
    </Sheet>
  );
}
