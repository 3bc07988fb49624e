import { NewSessionScreen } from '@/sessions/start/new-session-screen';
import { TEST_BUILD } from '@/shell/test-build';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function NewSession() {
  const { project, issue, machine, prompt, sheet } = useRouteParams<
    never,
    'project' | 'issue' | 'machine' | 'prompt' | 'sheet'
  >();
  return (
    <NewSessionScreen
      project={project || undefined}
      issue={issue}
      machine={machine}
      {...(TEST_BUILD && { prompt, sheet })}
    />
  );
}
