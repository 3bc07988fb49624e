export { You as default } from '@/account/more/you';
