export { KitScreen as default } from '@/account/kit/kit-screen';
