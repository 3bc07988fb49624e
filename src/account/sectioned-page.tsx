import type { ReactNode } from 'react';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';

import { useIslandSpace } from '@/shell/tabs/island';
import { KeyboardForm } from '@/ui/components/pages/keyboard';
import { Later } from '@/ui/components/pages/later';
import type { PullProps } from '@/ui/components/pages/pull-to-refresh';
import { usePullToRefresh } from '@/ui/components/pages/pull-to-refresh';
import { SettingsNav } from '@/ui/components/pages/settings-nav';
import { SPACE } from '@/ui/theme/tokens';

/** This many parts fill a phone's screen. The others are drawn after them. */
const FIRST_PARTS = 3;
/** For this long the parts that are drawn later may still move the sections. */
const SETTLES_MS = 2000;

export interface PagePart {
  id: string;
  /** The part's name in the bar at the top. The bar leaves out a part without one. */
  label?: string;
  /** A part without content is hidden. */
  content: ReactNode;
}

export interface SectionedPageProps extends PullProps {
  parts: PagePart[];
  /** The bar's test id. */
  testID?: string;
}

/** A long page, with a bar that leads to its sections. */
export function SectionedPage({ parts, testID, ...pull }: SectionedPageProps) {
  const refreshControl = usePullToRefresh(pull);
  const islandSpace = useIslandSpace();
  const sections = parts.flatMap(({ id, label }) => (label ? [{ id, label }] : []));
  const [active, setActive] = useState(sections[0]?.id ?? '');
  const scroller = useRef<KeyboardAwareScrollViewRef>(null);
  const page = useRef<View>(null);
  const places = useRef(new Map<string, View>());
  const goingTo = useRef({ id: '', since: 0 });

  function scrollTo(id: string) {
    // The place is measured at the press: what stands above the section may have grown since it was drawn.
    const top = page.current;
    if (top) places.current.get(id)?.measureLayout(top, (_x, y) => scroller.current?.scrollTo({ y, animated: true }));
  }

  function goSection(id: string) {
    setActive(id);
    goingTo.current = { id, since: Date.now() };
    scrollTo(id);
  }

  function follow() {
    const { id, since } = goingTo.current;
    if (Date.now() - since < SETTLES_MS) scrollTo(id);
  }

  return (
    <>
      <SettingsNav testID={testID} sections={sections} active={active} onGo={goSection} />
      <KeyboardForm
        ref={scroller}
        refreshControl={refreshControl}
        keyBelow
        onContentSizeChange={follow}
        onTouchStart={() => void (goingTo.current.since = 0)}
      >
        <View ref={page} style={[styles.page, { paddingBottom: islandSpace }]}>
          {parts.map(
            ({ id, content }, at) =>
              content && (
                <View key={id} ref={(part) => void (part && places.current.set(id, part))} style={styles.part}>
                  {at < FIRST_PARTS ? content : <Later>{content}</Later>}
                </View>
              ),
          )}
        </View>
      </KeyboardForm>
    </>
  );
}

const styles = StyleSheet.create({
  page: { gap: SPACE.lg, paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
  part: { gap: SPACE.sm },
});
