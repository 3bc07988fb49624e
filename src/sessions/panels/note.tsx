import { StyleSheet } from 'react-native';

import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

/** A faint remark. In a list it needs margins of its own, as the rows there have theirs. */
export const Note = ({ children, inList = false }: { children: string; inList?: boolean }) => (
  <Txt variant="small" tone="faint" style={inList && styles.margins}>
    {children}
  </Txt>
);

const styles = StyleSheet.create({
  margins: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
