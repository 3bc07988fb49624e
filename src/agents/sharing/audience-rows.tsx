// Whom a test device can be shared with.
import { useQuery } from '@tanstack/react-query';

import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { rolesQuery } from '@/data/access/queries';
import { toggled } from '@/lib/toggled';
import type { Read } from '@/ui/components/feedback/query-states';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Detail } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { ShareDraft } from './share-rules';
import { roleChoice } from './share-rules';

interface AudienceProps {
  draft: ShareDraft;
  onChange: (part: Partial<ShareDraft>) => void;
}

/**
 * Several people can be picked at once: `toggled` gets the present ids and the pressed one, and
 * its result takes the place of `people` in the draft.
 */
export function PeopleRows({ draft: { people }, onChange }: AudienceProps) {
  const { data: me } = useQuery(meQuery);
  const { data: members, error } = useQuery(membersQuery);
  // Stays undefined until the members are read, so that loading does not look like an empty
  // company. Readers do not find themselves in the list. A member without a name has the email as
  // title, and it is not repeated below.
  const data = members
    ?.filter(({ id }) => id !== me?.user.id)
    .map(({ id, name, email }) => ({ value: id, title: name || email, subtitle: name && email }));
  return (
    <Choices
      label="People"
      choices={{ data, error }}
      none="Nobody else is in this company yet."
      picked={people}
      onPick={(id) => onChange({ people: toggled(people, id) })}
    />
  );
}

export function RoleRows({ draft, onChange }: AudienceProps) {
  const { data: roles, error } = useQuery(rolesQuery);
  // The value is the text that the draft keeps for a role, not the bare key: a company's own role
  // with the id r1 becomes 'custom:r1'. `picked` is compared with the same text, so both sides
  // have to come from `roleChoice`.
  const data = roles
    ?.filter(({ key }) => key !== 'owner')
    .map((role) => ({ value: roleChoice(role), title: role.name }));
  // One role at a time: a press replaces the role before it. An empty `draft.role` means that none
  // is picked yet.
  return <Choices label="Role" choices={{ data, error }} picked={[draft.role]} onPick={(role) => onChange({ role })} />;
}

export function ProjectRows({ draft, onChange }: AudienceProps) {
  const { data: projects, error } = useQuery(projectsQuery);
  const data = projects?.map(({ id, name }) => ({ value: id, title: name }));
  return (
    <Choices
      label="Project"
      choices={{ data, error }}
      picked={[draft.project_id]}
      onPick={(project_id) => onChange({ project_id })}
    />
  );
}

interface ChoicesProps {
  label: string;
  choices: Read<{ value: string; title: string; subtitle?: string }[]>;
  none?: string;
  picked: string[];
  onPick: (value: string) => void;
}

/**
 * Knows nothing of the draft. Whether one or several can be picked depends on what the caller
 * passes as `picked` and does in `onPick`. The value is the row's key and part of its testID, so
 * it has to be unique within a list.
 */
const Choices = ({ label, choices, none, picked, onPick }: ChoicesProps) => (
  <>
    <SectionHeader label={label} />
    <QueryState query={choices} rows={3} empty={<Detail>{none}</Detail>}>
      {(list) => (
        <RowCard inset={SPACE.lg}>
          {list.map(({ value, ...words }) => (
            <ListRow
              key={value}
              testID={`share-${value}`}
              {...words}
              selected={picked.includes(value)}
              onPress={() => onPick(value)}
            />
          ))}
        </RowCard>
      )}
    </QueryState>
  </>
);
