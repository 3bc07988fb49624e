/*
 * Draws the row that names the signed-in person and opens the account settings. The name comes
 * ready from the caller, while the email, the role badge and the avatar's seed come from the
 * record, which may still be undefined.
 */
import { StyleSheet, View } from 'react-native';

import type { MeRecord } from '@/core/hub/people/records';
import { BUILT_IN_NAMES } from '@/data/access/roles';
import { go } from '@/shell/go';
import { Press } from '@/ui/components/keys/press';
import { Avatar } from '@/ui/components/marks/avatar';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Detail, EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { BAR_GROWTH, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** Who is signed in. Missing while the hub has not said it. */
export function PersonHead({ me, name }: { me: MeRecord | undefined; name: string }) {
  // The second line holds its place while the record is loading. After that it needs both a name
  // and an email, since the caller shows the email as the name of somebody who has none. A role
  // without a built-in name is shown as it is.
  const { c } = useTheme();
  return (
    <Press
      testID="open-account-hero"
      accessibilityLabel={`${name}. Open account settings`}
      onPress={() => go.to('/account')}
      style={styles.head}
    >
      <Avatar name={name} seed={me?.person_id} size={44} />
      <View style={styles.words}>
        <Txt variant="heading" numberOfLines={2} maxFontSizeMultiplier={BAR_GROWTH}>
          {name}
        </Txt>
        {(!me || (!!me.user.name && !!me.user.email)) && (
          <Detail numberOfLines={1}>{me?.user.email ?? EMPTY_LINE}</Detail>
        )}
      </View>
      {me && <Badge label={BUILT_IN_NAMES[me.role] ?? me.role} tone={me.role === 'owner' ? 'accent' : 'neutral'} />}
      <Icon name="chevronRight" color={c['color-faint']} />
    </Press>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, paddingVertical: SPACE.sm },
  words: { flex: 1 },
});
