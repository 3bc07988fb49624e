// The browser build shows no notifications.
import type { RaisedNotice } from './notifications';

export const decideNotifications = (_shows: (notification: unknown) => boolean) => {};
export const createChannel = async (_id: string, _name: string): Promise<unknown> => undefined;
export const askPermission = async () => {};
export const raiseNotice = async (_channelId: string, _notice: RaisedNotice): Promise<unknown> => undefined;
export const takeAwayNotices = async (_isOver: (notification: unknown) => boolean) => {};
export const onNotificationTapped = (_listener: (response: unknown) => void) => () => {};
