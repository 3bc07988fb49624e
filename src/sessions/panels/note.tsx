import { StyleSheet } from 'react-native';

import { Aside } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

/** A faint remark. In a list it needs margins of its own, as the rows there have theirs. */
export const Note = ({ children, inList = false }: { children: string; inList?: boolean }) => (
  <Aside style={inList && styles.margins}>{children}</Aside>
);

const styles = StyleSheet.create({
  margins: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
