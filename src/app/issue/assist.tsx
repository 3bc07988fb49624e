import { useRouteParams } from '@/ui/hooks/use-route-params';
import { IssueAssistScreen } from '@/work/assist/issue-assist-screen';

export default function IssueAssist() {
  const { project, text, source } = useRouteParams<never, 'project' | 'text' | 'source'>();
  return <IssueAssistScreen projectParam={project} textParam={text} sourceParam={source} />;
}
