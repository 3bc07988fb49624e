export { NotificationsScreen as default } from '@/account/notices/notifications-screen';
