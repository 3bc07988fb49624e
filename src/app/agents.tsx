export { AgentsScreen as default } from '@/agents/team/agents-screen';
