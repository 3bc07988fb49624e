// The keys that the bar of a session and that of a Chief's chat both have.
import { CHIEF_SCREEN } from '@/data/chief/work-words';
import { go } from '@/shell/go';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';

import type { OpenSheet } from '../sheets/use-open-sheet';

export const WorkKey = ({ projectId }: { projectId: string }) => (
  <Key
    testID="chief-work-tab"
    label={CHIEF_SCREEN.work}
    kind="quiet"
    size="sm"
    onPress={() => go.to({ pathname: '/chief/[projectId]/work', params: { projectId } })}
  />
);

export const MoreKey = ({ disabled, open }: { disabled: boolean; open: OpenSheet }) => (
  <IconKey
    testID="session-more"
    icon="more"
    label="More for this session"
    size={38}
    disabled={disabled}
    onPress={() => open({ kind: 'page', page: 'menu' })}
  />
);
