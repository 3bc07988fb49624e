export { MailScreen as default } from '@/mail/home/mail-screen';
