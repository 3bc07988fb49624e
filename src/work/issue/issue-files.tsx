import { useQuery } from '@tanstack/react-query';

import { MessageFiles } from '@/common/files/message-files';
import { issueFilesQuery } from '@/data/issues/queries';
import { PageSection } from '@/work/page-section';

/** Draws nothing for an issue without files, or while they cannot be read. */
export function IssueFiles({ issueId }: { issueId: string }) {
  const { data: files } = useQuery(issueFilesQuery(issueId));
  if (!files?.length) return null;
  return (
    <PageSection label="Files" count={files.length}>
      <MessageFiles files={files} messageId={issueId} />
    </PageSection>
  );
}
