import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { uploadFile } from '@/core/hub/uploads/web-page/attachments';

import { SHOWN_IN } from '../changes';

export const useUploadMyPicture = () =>
  useChange({ run: (picture: Blob) => uploadFile('/me/picture', picture), refresh: SHOWN_IN });

export const useRemoveMyPicture = () => useManagedChange(SHOWN_IN, () => api.DELETE('/me/picture'));
