import { go } from '@/shell/go';
import { IconKey } from '@/ui/components/icon-key';

/** The two ways to file an issue, for the top of a screen. */
export const NewIssueKeys = ({ projectId }: { projectId?: string }) => (
  <>
    <IconKey
      icon="sparkle"
      label="New issue with AI"
      size={40}
      onPress={() => go.newIssueWithAI({ project: projectId })}
    />
    <IconKey
      testID="new-issue"
      icon="plus"
      label="New issue"
      kind="primary"
      size={40}
      onPress={() => go.newIssue(projectId)}
    />
  </>
);
