/*
 * Hooks that create device links and create or stop port shares; each names the list that its call
 * makes out of date, so that list is read again.
 */
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { DEVICE_LINKS, PORT_SHARES } from '../queries';

export const useCreateDeviceLinks = () =>
  useManagedChange([[DEVICE_LINKS]], (body: object) => api.POST('/device-links', { body }));

export const useCreatePortShare = () =>
  useManagedChange([[PORT_SHARES]], (body: object) => api.POST('/port-shares', { body }));

export const useStopPortShare = () =>
  useManagedChange([[PORT_SHARES]], (id: string) => api.DELETE('/port-shares/{id}', pathOf(id)));
