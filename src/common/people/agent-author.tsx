// The face and the name above what an agent wrote.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { agentColor, agentFace } from '@/data/agents/looks';
import { Badge } from '@/ui/components/marks/badge';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { AgentByline } from './agent-byline';
import { AgentFace } from './agent-face';

/**
 * An agent without a face of its own gets one made from its name: the empty avatar and colour are
 * passed on, and agentFace and agentColor settle what is drawn.
 */
export function AgentAuthorFace({ byline, size }: { byline: AgentByline; size: number }) {
  const face = byline.face ?? { avatar: '', name: byline.name, color: '' };
  return <AgentFace look={{ face: agentFace(face), color: agentColor(face.color) }} size={size} />;
}

interface AgentAuthorNameProps {
  byline: AgentByline;
  /** Stands beside the name, such as the time. */
  children?: ReactNode;
}

/**
 * Screen readers get the byline's one sentence for the whole line. The words about the person are
 * left out while `onBehalfOf` is empty, as it is before the members are known.
 */
export function AgentAuthorName({ byline: { name, onBehalfOf, tooltip }, children }: AgentAuthorNameProps) {
  return (
    <View accessible role="group" accessibilityLabel={tooltip} style={styles.line}>
      <Txt variant="smallStrong" numberOfLines={1} style={styles.words}>
        {name}
      </Txt>
      <Badge label="Agent" tone="accent" />
      {children}
      {onBehalfOf !== '' && (
        <Caption numberOfLines={1} style={styles.words}>
          {`on behalf of ${onBehalfOf}`}
        </Caption>
      )}
    </View>
  );
}

/** Marks an agent in a list of members. */
export const AgentBadge = () => <Badge label="Agent" tone="accent" icon="sparkle" />;

/**
 * The name and the person's words may both shrink, so long ones are cut to one line and the line
 * can wrap.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', flexShrink: 1, columnGap: SPACE.sm },
  words: { flexShrink: 1 },
});
