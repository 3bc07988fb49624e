import { go } from '@/shell/go';
import { BarKey } from '@/work/bar-key';

/** The two ways to file an issue, for the top of a screen. */
export const NewIssueKeys = ({ projectId }: { projectId?: string }) => (
  <>
    <BarKey icon="sparkle" label="New issue with AI" onPress={() => go.newIssueWithAI({ project: projectId })} />
    <BarKey testID="new-issue" icon="plus" label="New issue" kind="primary" onPress={() => go.newIssue(projectId)} />
  </>
);
