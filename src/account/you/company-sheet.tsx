/*
 * Lists the person's companies in a sheet and switches to the one that is tapped. CompanyRows
 * reads the list and runs the switch; the sheet's onClose reaches it as onDone, called at once for
 * the current company and after success for another. A failed switch leaves the sheet open, with
 * the error above the rows.
 */
import { useQuery } from '@tanstack/react-query';
import { ActivityIndicator } from 'react-native';

import { companiesQuery } from '@/data/companies/queries';
import type { Company } from '@/data/companies/records';
import { useSwitchCompany } from '@/data/companies/switch-company';
import { counted } from '@/lib/counted';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { ListRow } from '@/ui/components/lists/list-row';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { useKept } from '@/ui/hooks/use-kept';
import { useOnce } from '@/ui/hooks/use-once';
import { useTheme } from '@/ui/theme/use-theme';

export function CompanySheet({ open, onClose }: { open: boolean; onClose: () => void }) {
  return (
    <Sheet
      testID="company-sheet"
      open={open}
      onClose={onClose}
      title="Company"
      subtitle="Sessions, projects and chat are per company."
    >
      <CompanyRows onDone={onClose} />
    </Sheet>
  );
}

function CompanyRows({ onDone }: { onDone: () => void }) {
  const { c } = useTheme();
  const { data, error } = useQuery(companiesQuery);
  // Going to another company empties the cache while the sheet is still sliding away.
  const { value: companies } = useKept(data?.companies);
  const change = useSwitchCompany();
  const [switchTo] = useOnce(async (id: string) => {
    // An onSuccess given to mutateAsync is skipped once the component is unmounted, while the
    // awaited promise still settles, so the toast comes even if the sheet is gone. A refusal
    // rejects here and skips the toast.
    await change.mutateAsync(id, { onSuccess: onDone });
    showToast('Switched company');
  });

  // A failed switch goes first. A failed read is told only when there are no rows to show, so a
  // refresh that fails behind a visible list stays quiet.
  const problem = change.error ?? (companies ? null : error);
  return (
    <>
      <ErrorNotice error={problem} />
      {!companies && !error && <SkeletonRows rows={2} />}
      <SheetRows>
        {companies?.map((company) => (
          <ListRow
            key={company.id}
            testID={`company-${company.id}`}
            icon="layers"
            title={company.name}
            subtitle={summary(company)}
            selected={company.current}
            onPress={() => (company.current ? onDone() : switchTo(company.id))}
            trailing={
              change.isPending &&
              change.variables === company.id && (
                <ActivityIndicator accessibilityLabel="Loading" size="small" color={c['color-accent']} />
              )
            }
          />
        ))}
      </SheetRows>
    </>
  );
}

/**
 * 9 projects, 8 members and the role owner give "9 projects · 8 people · owner".
 */
const summary = ({ projects, members, role }: Company) =>
  [counted(projects, 'project'), counted(members, 'person', 'people'), role].join(' · ');
