// Every component with sample data, for looking at them: test builds only.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { MailHtml } from '@/mail/thread/mail-html';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Notice } from '@/ui/components/feedback/notice';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { ChipRow } from '@/ui/components/keys/chip';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Avatar } from '@/ui/components/marks/avatar';
import { Badge } from '@/ui/components/marks/badge';
import { CountPill } from '@/ui/components/marks/count-pill';
import { KeyboardForm } from '@/ui/components/pages/keyboard';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Surface } from '@/ui/components/pages/surface';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Txt } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { setColourChoice } from '@/ui/theme/colour-choice';
import { PALETTES } from '@/ui/theme/palettes';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { BlockStates } from './block-states';
import { CardStates } from './card-states';
import { ControlStates } from './control-states';
import { Line, nothing } from './kit-layout';
import { MarkStates } from './mark-states';
import { OverlayStates } from './overlay-states';
import { TextStates } from './text-states';

const MARKDOWN = `## What changed

The login test **no longer waits** for a clock: see \`login.test.ts\`.

1. Freeze the time
2. Run it again

\`\`\`sh
npm test -- login
\`\`\`

| Test | Time |
| --- | ---: |
| Sign in | 1.2 s |
| Sign out | 0.4 s |
`;

/** A mail that tries what no mail may do. */
const MAIL = `<p id="verdict">No script ran.</p>
<script>document.getElementById('verdict').textContent = 'SCRIPT RAN'</script>
<img src="https://pictures.example/seen.png" alt="" onerror="document.getElementById('verdict').textContent = 'HANDLER RAN'">
<table width="900" border="1"><tr><td style="font-size: 32px">A table 900 px wide, scaled to the phone.</td></tr></table>
<p><a href="https://example.com">A web link</a> · <a href="tel:+15550100">A phone link</a></p>`;

const palettes = PALETTES.map(({ id, name }) => ({ id, label: name }));

export function KitScreen() {
  const { c } = useTheme();
  const [segment, setSegment] = useState('open');
  const [chip, setChip] = useState('all');
  const [sheetOpen, setSheetOpen] = useState(false);
  const [menuOpen, setMenuOpen] = useState(false);
  return (
    <Screen clearBottom>
      <ScreenHeader
        title="Kit"
        subtitle="Every primitive"
        actions={<IconKey icon="more" label="More" onPress={() => setMenuOpen(true)} />}
      />
      <KeyboardForm testID="kit" contentContainerStyle={styles.content}>
        <Texts />

        <SectionHeader label="Mail wall" />
        <MailHtml testID="kit-mail" html={MAIL} images={false} />

        <SectionHeader label="Palettes" />
        <ChipRow items={palettes} selected="" onSelect={(palette) => setColourChoice({ palette })} />

        <SectionHeader label="Keys" />
        <Keys />
        <Line>
          <Badge label="Needs you" tone="warning" />
          <Badge label="Working" tone="accent" />
          <Badge label="Done" tone="success" icon="check" />
          <Badge label="In review" tone="review" />
          <Badge label="Failed" tone="danger" />
        </Line>
        <Segmented
          segments={[
            { id: 'open', label: 'Open', count: 4 },
            { id: 'review', label: 'In review' },
            { id: 'done', label: 'Done' },
          ]}
          value={segment}
          onChange={setSegment}
        />
        <ChipRow
          items={[
            { id: 'all', label: 'All' },
            { id: 'orv', label: 'ORV', count: 3 },
            { id: 'web', label: 'WEB' },
          ]}
          selected={chip}
          onSelect={setChip}
        />

        <RowCard>
          <ListRow icon="branch" title="orvane/fix-login" subtitle="3 files changed · +42 −7" chevron />
          <ListRow
            icon="pullRequest"
            title="Open a pull request"
            value="main"
            chevron
            onPress={() => setSheetOpen(true)}
          />
          <ListRow icon="trash" title="Archive" tone="danger" />
        </RowCard>
        <Surface kind="accent" gap={SPACE.xs}>
          <Txt variant="caps" tone="accent">
            Needs you
          </Txt>
          <Txt variant="title">Allow Write?</Txt>
          <Txt variant="mono" tone="muted">
            /work/a.txt
          </Txt>
        </Surface>

        <Surface gap={SPACE.xs}>
          <Markdown text={MARKDOWN} />
        </Surface>

        <Notice tone="info" message="This prompt will run on laptop under your own Claude login." />
        <Notice message="The hub could not be reached." />
        <TextBox label="Title" value="" placeholder="What is it about?" />
        <Skeleton width="70%" />
        <EmptyState icon="chat" title="No messages yet" body="Say hello to your team." />
        <View style={{ height: 1, backgroundColor: c['color-hairline'] }} />

        <MarkStates />
        <ControlStates />
        <CardStates />
        <BlockStates />
        <OverlayStates />
        <TextStates />
      </KeyboardForm>

      <Sheet
        open={sheetOpen}
        onClose={() => setSheetOpen(false)}
        title="Open a pull request"
        subtitle="orvane/fix-login into main"
      >
        <TextBox label="Title" value="Fix the flaky login test" />
        <Key label="Open pull request" kind="primary" wide onPress={() => setSheetOpen(false)} />
      </Sheet>
      <ActionMenu
        open={menuOpen}
        onClose={() => setMenuOpen(false)}
        title="Session"
        actions={[
          { id: 'pin', label: 'Pin', icon: 'pin', onPress: nothing },
          { id: 'rename', label: 'Rename', icon: 'pencil', onPress: nothing },
          { id: 'archive', label: 'Archive', icon: 'archive', danger: true, onPress: nothing },
        ]}
      />
    </Screen>
  );
}

const Texts = () => (
  <View style={styles.texts}>
    <Txt variant="hero">Hero 36</Txt>
    <Txt variant="display">Display 30</Txt>
    <Txt variant="heading">Heading 22</Txt>
    <Txt variant="title">Title 17</Txt>
    <Txt>Body 15: the quick agent fixed the flaky test.</Txt>
    <Txt variant="small" tone="muted">
      Small muted 13
    </Txt>
    <Txt variant="caps" tone="faint">
      Caps label
    </Txt>
    <Txt variant="mono">mono: orvane/fix-login</Txt>
  </View>
);

const Keys = () => (
  <>
    <Line>
      <Key label="Start" kind="primary" icon="play" onPress={() => showToast('Started', 'success')} />
      <Key label="Secondary" />
    </Line>
    <Line>
      <Key label="Stop" kind="danger" icon="stop" />
      <Key label="Ghost" kind="ghost" />
      <Key label="Small" size="sm" icon="branch" />
    </Line>
    <Line>
      <IconKey icon="plus" label="Add" kind="primary" />
      <IconKey icon="camera" label="Camera" kind="glass" />
      <IconKey icon="inbox" label="Inbox" badge />
      <Avatar name="Ada Lovelace" />
      <Avatar name="Claude" agent />
      <CountPill count={3} tone="warning" />
    </Line>
  </>
);

const styles = StyleSheet.create({
  content: { gap: SPACE.md, padding: SPACE.lg, paddingBottom: SPACE.xxxl },
  texts: { gap: SPACE.xs },
});
