export { PreferencesScreen as default } from '@/account/preferences/preferences-screen';
