import { StyleSheet, View } from 'react-native';

import { AgentFace } from '@/common/people/agent-face';
import { agentColor, agentFace } from '@/data/agents/looks';
import { chiefChatStateLine } from '@/data/chief/chat-words';
import type { ChiefChatRecord, ProjectChief } from '@/data/chief/records';
import { CHIEF_SCREEN } from '@/data/chief/work-words';
import { dotted } from '@/lib/dotted';
import { Key } from '@/ui/components/keys/key';
import { HeaderSubtitle, HeaderTitle, ScreenHeader } from '@/ui/components/pages/screen-header';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { SPACE } from '@/ui/theme/tokens';

import { FreedomBadge } from '../chief/chief-notes';
import type { OpenSheet } from '../sheets/use-open-sheet';

import { MoreKey, WorkKey } from './top-keys';

interface ChiefTopProps {
  chat: ChiefChatRecord;
  chief: ProjectChief;
  /** Whether the session's record is there. */
  loaded: boolean;
  open: OpenSheet;
}

/** In a Chief's chat the bar shows the Chief, and nothing of a working copy. */
export function ChiefTop({ chat, chief, loaded, open }: ChiefTopProps) {
  const { agent_name: name, agent_avatar: avatar, agent_color, project_key, project_id } = chief;
  const largeText = useLargeText();
  return (
    <View testID="chief-top-bar">
      <ScreenHeader
        divider
        center={
          <View style={styles.row}>
            <AgentFace look={{ face: agentFace({ avatar, name }), color: agentColor(agent_color) }} size={28} />
            <View style={styles.words}>
              <View style={!largeText && styles.name}>
                <HeaderTitle>{name}</HeaderTitle>
                {!largeText && <FreedomBadge chief={chief} />}
              </View>
              <HeaderSubtitle
                accessibilityLiveRegion="polite"
                tone={chat.state === 'running' ? 'accent' : 'faint'}
                numberOfLines={2}
              >
                {dotted(project_key, chiefChatStateLine(chat))}
              </HeaderSubtitle>
            </View>
          </View>
        }
        actions={
          <>
            <View style={!largeText && styles.keys}>
              <Key
                testID="chief-usage-button"
                label={CHIEF_SCREEN.usage}
                kind="quiet"
                size="sm"
                onPress={() => open({ kind: 'page', page: 'meters' })}
              />
              <WorkKey projectId={project_id} />
            </View>
            <MoreKey disabled={!loaded} open={open} />
          </>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
  keys: { flexDirection: 'row' },
  // If there is no room for the badge beside the name, it wraps onto a line that is out of sight. The composer shows it
  // as well.
  name: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, height: 23, overflow: 'hidden' },
});
