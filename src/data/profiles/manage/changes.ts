import { useMutation } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { uploadFile } from '@/core/hub/uploads/attachments';
import { refreshKeys, useChange } from '@/core/hub/use-change';
import { SHOWN_IN } from '../changes';

export const useUploadMyPicture = () =>
  useMutation({
    mutationFn: (picture: Blob) => uploadFile('/me/picture', picture),
    onSuccess: (_answer, _picture, _marks, { client }) => refreshKeys(client, SHOWN_IN),
  });

export const useRemoveMyPicture = () => useChange({ send: () => api.DELETE('/me/picture'), refresh: SHOWN_IN });
