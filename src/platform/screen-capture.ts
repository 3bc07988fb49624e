// While a screen uses it, Android takes no picture of the app: no screenshot, and none for its list of recent apps.
export { usePreventScreenCapture } from 'expo-screen-capture';
