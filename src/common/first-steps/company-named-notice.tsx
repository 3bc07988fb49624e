/*
 * Shows the name that a company was given, with one key that keeps it at once and another that
 * opens a sheet to change it. The two changes are separate mutations, so a failed keep is reported
 * in the notice and a failed rename inside the sheet. Neither success hides the notice here:
 * whoever draws it has to stop doing so.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useKeepCompanyName, useRenameCompany } from '@/data/companies/changes';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

export interface CompanyNamedNoticeProps {
  id: string;
  name: string;
}

/** For the owner of a company that the hub has named: keep the name, or give it another one. */
export function CompanyNamedNotice({ id, name }: CompanyNamedNoticeProps) {
  const [renaming, setRenaming] = useState(false);
  const keep = useKeepCompanyName();
  return (
    <Surface kind="flat" testID="company-named-notice" gap={SPACE.md}>
      <View>
        <Txt variant="smallStrong">We called your company {name}.</Txt>
        <Txt variant="caption" tone="muted">
          You can keep it or change it any time.
        </Txt>
      </View>
      <ErrorNotice error={keep.error} />
      <Wrap>
        <Key testID="company-rename-open" label="Rename" size="sm" onPress={() => setRenaming(true)} />
        <Key
          testID="company-keep-name"
          label="Keep it"
          kind="quiet"
          size="sm"
          busy={keep.isPending}
          onPress={() => keep.mutate(id)}
        />
      </Wrap>
      <Sheet testID="company-rename-sheet" title="Rename company" open={renaming} onClose={() => setRenaming(false)}>
        <RenameForm id={id} name={name} onDone={() => setRenaming(false)} />
      </Sheet>
    </Surface>
  );
}

function RenameForm({ id, name, onDone }: CompanyNamedNoticeProps & { onDone: () => void }) {
  // The name is only the starting value. If the prop changes while the form is mounted, the typed
  // text stays as it is.
  const [text, setText] = useState(name);
  const rename = useRenameCompany(onDone);
  const entered = text.trim();
  // Spaces at the ends do not count: " Lantern Works " is the same as "Lantern Works", and a text
  // of spaces alone is empty. Neither can be saved.
  const changed = entered !== '' && entered !== name;

  // The conditions are checked here as well as on the key, because the keyboard's done key calls
  // this directly and knows nothing of `disabled` or `busy`.
  function save() {
    if (changed && !rename.isPending) rename.mutate({ id, name: entered });
  }

  return (
    <>
      <ErrorNotice error={rename.error} />
      <TextBox
        testID="company-rename-input"
        label="Company name"
        value={text}
        onChangeText={setText}
        autoFocus
        selectTextOnFocus
        returnKeyType="done"
        onSubmitEditing={save}
      />
      <Key
        testID="company-rename-save"
        label="Save name"
        kind="primary"
        wide
        disabled={!changed}
        busy={rename.isPending}
        onPress={save}
      />
    </>
  );
}
