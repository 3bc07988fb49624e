export { OvGitHome as default } from '@/code/repositories/ovgit-home-screen';
