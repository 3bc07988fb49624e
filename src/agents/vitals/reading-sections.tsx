/*
 * Lays out a reading in sections, from the main meters down to single programs and containers. The
 * helpers turn the reading into plain rows first, and the markup then only places them. Facts and
 * disks are left out here when their lists are empty, whereas the other lists go to RowSection
 * even when empty. The session section also needs the thread list, which it fetches itself to put
 * titles to ids.
 */
import { useQuery } from '@tanstack/react-query';

import { threadsQuery } from '@/core/hub/threads/queries';
import type { VitalsReading, VitalsReport } from '@/data/vitals/records';
import { go } from '@/shell/go';
import { Notice } from '@/ui/components/feedback/notice';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { RowSection } from '@/ui/components/lists/row-section';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Surface } from '@/ui/components/pages/surface';
import { SPACE } from '@/ui/theme/tokens';

import { containerRows, processRows, sessionUse } from './load-rows';
import { diskRows, vitalsMeters } from './meters';
import { VitalsMeter } from './vitals-meter';
import { readingFacts } from './vitals-words';

/** A computer's latest reading. What it does not measure has no section. */
export function ReadingSections({ report, reading }: { report: VitalsReport; reading: VitalsReading }) {
  // The caller passes the reading on its own because it has already checked that there is one.
  // vitalsMeters takes it from the report instead, so both must be the same reading.
  const facts = readingFacts(reading);
  // This is the limit that the disk meter under "Now" uses too, so the fullest disk has the same
  // level in both places.
  const disks = diskRows(reading, report.rules.disk.over);
  const programs = processRows(reading);
  // Stopped containers are part of the list and of its count. They differ by a faint tone.
  const containers = containerRows(reading);
  return (
    <>
      <SectionHeader label="Now" />
      <Surface gap={SPACE.lg}>
        {vitalsMeters(report).map(({ key, ...meter }) => (
          <VitalsMeter key={key} testID={`device-vitals-${key}`} {...meter} />
        ))}
      </Surface>
      {facts.length > 0 && (
        <RowCard inset={SPACE.lg}>
          {facts.map(({ label, value }) => (
            <ListRow key={label} title={label} subtitle={value} />
          ))}
        </RowCard>
      )}
      {disks.length > 0 && (
        <>
          <SectionHeader label="Disks" count={disks.length} />
          <Surface gap={SPACE.lg}>
            {disks.map(({ mount, ...meter }) => (
              <VitalsMeter key={mount} label={mount} {...meter} />
            ))}
          </Surface>
        </>
      )}
      <Sessions reading={reading} />
      <RowSection label="Busiest programs">
        {programs.map(({ key, name, use }) => (
          <ListRow key={key} title={name} value={use} />
        ))}
      </RowSection>
      <RowSection label="Containers" count={containers.length}>
        {containers.map(({ key, name, detail, use, running }) => (
          <ListRow key={key} title={name} subtitle={detail} tone={running ? 'text' : 'faint'} value={use} />
        ))}
      </RowSection>
      {!!reading.docker?.error && <Notice tone="warning" title="Docker" message={reading.docker.error} />}
    </>
  );
}

/**
 * Holds the thread query in a component of its own, so that a change in the threads renders this
 * section again and not the meters.
 */
function Sessions({ reading }: { reading: VitalsReading }) {
  const { data: threads } = useQuery(threadsQuery());
  // Until the threads have loaded, and for an id that is not among them, the title is undefined.
  // Such a row reads "Someone's session", has no chevron and cannot be pressed. Once its thread
  // arrives with a title, it becomes a link.
  const { rows, total, orvane } = sessionUse(reading, (id) => threads?.find((thread) => thread.id === id)?.title);
  return (
    <RowSection label="Orvane sessions" count={rows.length} note={total}>
      {rows.map(({ id, title, known, use }) => (
        <ListRow
          key={id}
          testID={`device-vitals-session-${id}`}
          title={title}
          titleLines={2}
          subtitle={use}
          tone={known ? 'text' : 'muted'}
          chevron={known}
          onPress={known ? () => go.session(id) : undefined}
        />
      ))}
      {!!orvane && <ListRow title="Orvane itself" subtitle={orvane} tone="muted" />}
    </RowSection>
  );
}
