/** The links by which agents on one device may reach another. */
export const DEVICE_LINKS = 'device-links';
/** The ports of devices that can be reached for a time. */
export const PORT_SHARES = 'port-shares';
