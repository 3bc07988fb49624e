export { OvGitHomeScreen as default } from '@/code/repositories/ovgit-home-screen';
