import type { ReactNode } from 'react';

import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { SPACE } from '@/ui/theme/tokens';

import type { IconName } from './icon-paths';
import { ListRow } from './list-row';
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

export interface ActionMenuProps {
  open: boolean;
  onClose: () => void;
  title?: string;
  subtitle?: string;
  actions: readonly MenuAction[];
  /** Above the actions. */
  children?: ReactNode;
  testID?: string;
}

/** A sheet of things to do. The chosen one runs once the sheet has gone: it may open the next. */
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
