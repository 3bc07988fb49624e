// A change goes on when its screen or its sheet has closed. When it fails then, nobody sees a notice: it is told here, once
// for all screens.
import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffect, useRef } from 'react';

type Tell = (outcome: string, error: unknown) => void;

let tell: Tell = () => {};

/** `outcome` is what has come of the change: "Comment not posted". */
export const onUnheardFailure = (handler: Tell) => void (tell = handler);

/** Gives the function that tells a failure unless the view that calls this hook is there to show it. */
export function useTellUnheard(): Tell {
  const navigation = useContext(NavigationContext);
  const mounted = useRef(false);
  useEffect(() => {
    mounted.current = true;
    return () => void (mounted.current = false);
  }, []);
  return (outcome, error) => {
    if (!mounted.current || navigation?.isFocused() === false) tell(outcome, error);
  };
}
