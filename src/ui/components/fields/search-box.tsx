import { useEffect, useState } from 'react';

import { useDebounced } from '@/ui/hooks/use-debounced';

import type { SearchFieldProps } from './search-field';
import { SearchField } from './search-field';

export interface SearchBoxProps extends Omit<SearchFieldProps, 'value' | 'onChange'> {
  /** How long the person has to pause before `onWords` is called. */
  afterMs: number;
  /** Called with the text, without blanks around it. */
  onWords: (words: string) => void;
}

/** A search field that keeps the typed text to itself, so that a letter draws only the box. */
export function SearchBox({ afterMs, onWords, ...field }: SearchBoxProps) {
  const [text, setText] = useState('');
  const words = useDebounced(text.trim(), afterMs);
  useEffect(() => onWords(words), [words, onWords]);
  return <SearchField {...field} value={text} onChange={setText} />;
}
