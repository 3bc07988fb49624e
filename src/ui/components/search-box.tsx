import { useEffect, useState } from 'react';

import { useDebounced } from '@/ui/hooks/use-debounced';

import type { SearchFieldProps } from './search-field';
import { SearchField } from './search-field';

export interface SearchBoxProps extends Omit<SearchFieldProps, 'value' | 'onChange'> {
  /** How long the typing must rest. */
  afterMs: number;
  /** Gets the trimmed text. */
  onWords: (words: string) => void;
}

/** A search field that keeps what is typed to itself: a letter draws the box again, and not the screen. */
export function SearchBox({ afterMs, onWords, ...field }: SearchBoxProps) {
  const [text, setText] = useState('');
  const words = useDebounced(text.trim(), afterMs);
  useEffect(() => onWords(words), [words, onWords]);
  return <SearchField {...field} value={text} onChange={setText} />;
}
