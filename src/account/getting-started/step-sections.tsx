import { StyleSheet, View } from 'react-native';

import { NoDevice } from '@/common/first-steps/no-device';
import type { FirstStep, FirstStepKey } from '@/data/first-steps/steps';
import type { FirstSteps } from '@/data/first-steps/use-first-steps';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Badge } from '@/ui/components/marks/badge';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Surface } from '@/ui/components/pages/surface';
import { Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

type OnTake = (key: FirstStepKey) => void;

/** How far the company has come, the next step, those after it and those behind it. */
export function StepSections({ firstSteps, onTake }: { firstSteps: FirstSteps; onTake: OnTake }) {
  const { steps, left, extras, finished, next } = firstSteps;
  const remaining = [...left.slice(1), ...extras];
  if (steps.length === 0) return null;
  return (
    <>
      <View style={styles.progress}>
        <View style={styles.count}>
          <Txt variant="smallStrong">{`${finished.length} of ${steps.length} done`}</Txt>
          <Badge label={next ? 'In progress' : 'Ready'} tone={next ? 'accent' : 'neutral'} />
        </View>
        <ProgressBar percent={Math.round((finished.length / steps.length) * 100)} />
      </View>
      {next && <NextStep step={next} onTake={onTake} />}
      <RowSection label={next ? 'Still to do' : 'Optional'} count={remaining.length}>
        {remaining.map(({ key, title, detail }) => (
          <ListRow
            key={key}
            testID={`step-${key}`}
            title={title}
            subtitle={detail}
            subtitleLines={4}
            chevron
            onPress={() => onTake(key)}
          />
        ))}
      </RowSection>
      <RowSection label="Done" count={finished.length} icons>
        {finished.map(({ key, title, detail }) => (
          <ListRow
            key={key}
            testID={`step-done-${key}`}
            icon="checkCircle"
            title={title}
            subtitle={detail}
            subtitleLines={4}
            tone="muted"
          />
        ))}
      </RowSection>
    </>
  );
}

const NextStep = ({ step: { key, title, detail, action }, onTake }: { step: FirstStep; onTake: OnTake }) => (
  <>
    <SectionHeader label="Up next" tone="accent" />
    <Surface testID={`next-step-${key}`} gap={SPACE.lg}>
      <View style={styles.words}>
        <Txt variant="heading">{title}</Txt>
        <Detail>{detail}</Detail>
      </View>
      {key === 'device' ? (
        <NoDevice />
      ) : (
        <Key testID={`step-action-${key}`} label={action} kind="primary" wide onPress={() => onTake(key)} />
      )}
    </Surface>
  </>
);

const styles = StyleSheet.create({
  progress: { gap: SPACE.sm },
  count: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  words: { gap: SPACE.xs },
});
