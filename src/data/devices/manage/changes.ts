import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { DEVICE_LINKS, PORT_SHARES } from '../queries';

export const useCreateDeviceLinks = () =>
  useChange({
    send: (body: object) => api.POST('/device-links', { body }),
    arrival: 'No screen does it yet.',
    refresh: [[DEVICE_LINKS]],
  });

export const useCreatePortShare = () =>
  useChange({
    send: (body: object) => api.POST('/port-shares', { body }),
    arrival: 'No screen does it yet.',
    refresh: [[PORT_SHARES]],
  });

export const useStopPortShare = () =>
  useChange({
    send: (id: string) => api.DELETE('/port-shares/{id}', pathOf(id)),
    refresh: [[PORT_SHARES]],
  });
