import { Fragment, useRef } from 'react';

import { SPACE } from '@/ui/theme/tokens';

import type { IconName } from './icon-paths';
import { ListRow, RowDivider } from './list-row';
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
  testID?: string;
}

/** A sheet of things to do. The chosen one runs once the sheet has gone: it may open the next. */
export function ActionMenu({ actions, onClose, ...sheet }: ActionMenuProps) {
  const chosen = useRef<MenuAction>(null);

  function run() {
    const action = chosen.current;
    chosen.current = null;
    action?.onPress();
  }

  return (
    <Sheet {...sheet} onClose={onClose} onDismissed={run}>
      <SheetRows>
        {actions
          .filter((action) => !action.hidden)
          .map((action, place) => (
            <Fragment key={action.id}>
              {place > 0 && <RowDivider inset={action.icon ? undefined : SPACE.lg} />}
              <ListRow
                testID={`action-${action.id}`}
                title={action.label}
                subtitle={action.detail}
                icon={action.icon}
                tone={action.danger ? 'danger' : 'text'}
                onPress={() => {
                  chosen.current = action;
                  onClose();
                }}
              />
            </Fragment>
          ))}
      </SheetRows>
    </Sheet>
  );
}
