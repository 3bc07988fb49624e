import { WorkScreen } from '@/work/projects/work-screen';

export default function Work() {
  return <WorkScreen />;
}
