import { useState } from 'react';

import { SearchField } from '@/ui/components/fields/search-field';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { SettingsNav } from '@/ui/components/pages/settings-nav';

import { EdgeToEdge, Line, LONG_WORD, nothing } from './kit-layout';

const KEY_KINDS = ['primary', 'secondary', 'danger', 'ghost', 'quiet'] as const;
const ICON_KEY_KINDS = ['plain', 'primary', 'danger', 'glass'] as const;

const PLACES = [
  { id: 'general', label: 'General' },
  { id: 'alerts', label: 'Benachrichtigungen', count: 128 },
  { id: 'long', label: LONG_WORD },
];

/** Keys, switches and text boxes. */
export function ControlStates() {
  const [place, setPlace] = useState('general');
  const [search, setSearch] = useState('flaky');
  return (
    <>
      <SectionHeader label="Keys: ready, busy, disabled" />
      {KEY_KINDS.map((kind) => (
        <Line key={kind}>
          <Key kind={kind} label="Send" icon="send" />
          <Key kind={kind} label="Send" busy />
          <Key kind={kind} label="Send" disabled />
        </Line>
      ))}
      <Line>
        <Key size="sm" label="Small" trailingIcon="chevronDown" />
        <Key size="lg" label="Large" />
      </Line>
      <Key wide size="lg" kind="primary" label={LONG_WORD} icon="check" trailingIcon="arrowRight" />
      <Line>
        {ICON_KEY_KINDS.map((kind) => (
          <IconKey key={kind} kind={kind} icon="stop" label={kind} />
        ))}
        <IconKey kind="glass" icon="copy" label="Small" size={30} />
        <IconKey kind="glass" icon="trash" label="Disabled" disabled />
      </Line>

      <SectionHeader label="Choices" />
      <Line>
        <Chip label="Pinned" icon="pin" count={2} selected />
        <Chip label="Unread" icon="inbox" count={14} />
        <Chip label={LONG_WORD} count={1} />
      </Line>
      <Segmented segments={PLACES} value={place} onChange={setPlace} />
      <EdgeToEdge>
        <SettingsNav sections={PLACES} active={place} onGo={setPlace} />
      </EdgeToEdge>

      <SectionHeader label="Fields" />
      <EdgeToEdge>
        <SearchField value="" onChange={nothing} placeholder="Search sessions" />
      </EdgeToEdge>
      <EdgeToEdge>
        <SearchField value={search} onChange={setSearch} placeholder="Search files" />
      </EdgeToEdge>
      <TextBox label="Branch" mono value="orvane/fix-login" hint="Letters, digits and hyphens." />
      <TextBox label={LONG_WORD} multiline value={`Die ${LONG_WORD} gilt ab Montag.`} />
    </>
  );
}
