import { useState } from 'react';

/**
 * Which sheet is open. The one that a link asks for opens by itself when `asked` comes to name it, and only then: once
 * it is closed, reading the pull request again does not bring it back.
 */
export function useAskedSheet<Name extends string>(asked: Name | undefined) {
  const [sheet, setSheet] = useState<Name | undefined>(asked);
  const [wasAsked, setWasAsked] = useState(asked);
  if (asked !== wasAsked) {
    setWasAsked(asked);
    if (asked) setSheet(asked);
  }
  return [sheet, setSheet] as const;
}
