import { StyleSheet, View } from 'react-native';

import type { Mailbox } from '@/data/mail/records';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { CountPill } from '@/ui/components/marks/count-pill';
import type { SheetState } from '@/ui/components/sheets/sheet';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { SPACE } from '@/ui/theme/tokens';

import type { MailPlace } from './mail-places';
import { mailPlaces, placeKey } from './mail-places';
import { openWeb } from './no-mail';

interface MailPlacesSheetProps extends SheetState {
  mailboxes: Mailbox[];
  drafts: number;
  current: MailPlace;
  onPick: (place: MailPlace) => void;
}

export const MailPlacesSheet = ({ mailboxes, drafts, current, onPick, ...sheet }: MailPlacesSheetProps) => (
  <Sheet {...sheet} testID="mail-places" title="Mailboxes">
    <SheetRows>
      {mailPlaces(mailboxes, drafts).map(({ key, place, label, icon, count = 0, note, indent }) => (
        <View key={key} style={indent && styles.indent}>
          <ListRow
            testID={`mail-place-${key}`}
            icon={icon}
            title={label}
            subtitle={note}
            tone={note ? 'warning' : 'text'}
            selected={key === placeKey(current)}
            trailing={<CountPill count={count} tone={place.kind === 'drafts' ? 'neutral' : 'accent'} />}
            trailingLabel={count}
            onPress={() => {
              onPick(place);
              sheet.onClose();
            }}
          />
        </View>
      ))}
    </SheetRows>
    <Key
      testID="mail-manage"
      label="Add or change mailboxes on the web"
      icon="external"
      kind="quiet"
      onPress={openWeb}
    />
  </Sheet>
);

const styles = StyleSheet.create({
  indent: { paddingLeft: SPACE.xl },
});
