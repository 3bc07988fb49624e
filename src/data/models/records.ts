// What the hub learns when it asks a person's devices for their agents' versions and models.

/** A model that an agent offers on a device. */
export interface CatalogModel {
  machine_id: string;
  provider: string;
  /** Empty for any default login. */
  account: string;
  value: string;
  /** May be empty. */
  label: string;
  description: string;
  efforts: string[];
  /** The person has not seen it yet. */
  new: boolean;
}

export interface UpdateCheck {
  /** Missing before the first check. */
  checked_at?: string;
  devices: { id: string; name: string; outdated: { provider: string; version: string; latest: string }[] }[];
  new_models: Pick<CatalogModel, 'machine_id' | 'provider' | 'value' | 'label'>[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /me/models': { answer: { models: CatalogModel[] } };
    'POST /me/models/seen': { answer: void };
    'GET /me/updates': { answer: UpdateCheck };
    'POST /me/updates/check': { answer: UpdateCheck };
  }
}
