import { useLinkedState } from './use-linked-state';

/**
 * The sheets of a screen, of which one is open at a time. Each closes only itself: it may do so when an answer comes, and by
 * then another can be open. The sheet that a link asks for opens by itself when `asked` comes to name it, and only then.
 */
export function useSheets<Name extends string>(asked?: Name) {
  const [shown, openSheet] = useLinkedState(asked);
  const sheet = (name: Name) => ({
    open: shown === name,
    onClose: () => openSheet((now) => (now === name ? undefined : now)),
  });
  return [sheet, openSheet] as const;
}
