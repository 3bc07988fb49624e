import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { uploadFile } from '@/core/hub/uploads/attachments';

import { SHOWN_IN } from '../changes';

export const useUploadMyPicture = () =>
  useChange({ run: (picture: Blob) => uploadFile('/me/picture', picture), refresh: SHOWN_IN });

export const useRemoveMyPicture = () => useChange({ send: () => api.DELETE('/me/picture'), refresh: SHOWN_IN });
