import { useEffect, useState } from 'react';

import { SearchField } from '@/ui/components/fields/search-field';
import { ChipRow } from '@/ui/components/keys/chip';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { useDebounced } from '@/ui/hooks/use-debounced';

const SEARCH_AFTER_MS = 300;

const CHIPS = [
  { id: 'all', label: 'All' },
  { id: 'unread', label: 'Unread' },
];

interface MailToolsProps {
  /** Whether the tools are hidden. What was typed stays meanwhile. */
  hidden: boolean;
  unreadOnly: boolean;
  onUnreadOnly: (only: boolean) => void;
  onSearch: (words: string) => void;
}

/** Narrows the list. A letter draws the box again, and not the screen. */
export function MailTools({ hidden, unreadOnly, onUnreadOnly, onSearch }: MailToolsProps) {
  const [text, setText] = useState('');
  const words = useDebounced(text.trim(), SEARCH_AFTER_MS);
  useEffect(() => onSearch(words), [words, onSearch]);
  if (hidden) return null;
  return (
    <>
      <SearchField testID="mail-search" placeholder="Search mail" value={text} onChange={setText} />
      <PageBlocks>
        <ChipRow
          testID="mail-filter"
          items={CHIPS}
          selected={unreadOnly ? 'unread' : 'all'}
          onSelect={(id) => onUnreadOnly(id === 'unread')}
        />
      </PageBlocks>
    </>
  );
}
