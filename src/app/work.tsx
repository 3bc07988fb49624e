export { WorkScreen as default } from '@/work/projects/work-screen';
