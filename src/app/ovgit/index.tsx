import { OvGitHomeScreen } from '@/code/repositories/ovgit-home-screen';

export default function OvGitHome() {
  return <OvGitHomeScreen />;
}
