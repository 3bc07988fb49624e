export { AboutScreen as default } from '@/account/about/about-screen';
