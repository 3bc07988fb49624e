// What a screen reader reads out by itself: all of a live region, each time that a text in it changes.
import { wordsIn } from '../sight';
import type { Surface } from '../tree/surface';
import type { View } from '../tree/view';
import { ancestorsOf } from '../tree/view';

const isLive = ({ props }: View) => ['polite', 'assertive'].includes(String(props.accessibilityLiveRegion));

/** React Native lays the words of other views beside them. */
const keepsWords = (view: View) =>
  view.is('RCTText') || view.props.accessible === true || view.props.collapsable === false;

/** A live region that Android finds empty. */
export const isEmptied = (view: View) => isLive(view) && !keepsWords(view);

/** Gives what is read out from now on. */
export function listenTo(surface: Surface): string[] {
  const heard: string[] = [];
  const known = new Map(surface.all().map((view) => [view, wordsIn(view)]));
  surface.natives.push({
    changed(view) {
      if (!view.is('RCTText') || known.get(view) === wordsIn(view)) return;
      known.set(view, wordsIn(view));
      const region = [view, ...ancestorsOf(view)].find((one) => isLive(one) && keepsWords(one));
      if (region) heard.push(wordsIn(region));
    },
  });
  return heard;
}
