// The phone tests' own `test`: each has a phone, with a hub to itself.
import { test as base } from '@playwright/test';

import { createHub } from '../local-hub/create-hub';
import type { Hub } from '../local-hub/hub';
import { serveHub } from '../local-hub/server';
import type { Phone, PhoneOptions } from './phone';
import { startPhone } from './phone';

interface Fixtures {
  display: Omit<PhoneOptions, 'hub'>;
  hub: { hub: Hub; address: string };
  phone: Phone;
}

export const test = base.extend<Fixtures>({
  display: [{}, { option: true }],
  hub: async ({}, provide) => {
    const hub = createHub();
    const { address, stop } = await serveHub(hub);
    await provide({ hub, address });
    await stop();
  },
  phone: async ({ hub, display }, provide, info) => {
    const phone = await startPhone({ hub, ...display });
    await provide(phone);
    if (info.status !== info.expectedStatus) await phone.picture(info.outputPath('phone.png'));
    await phone.close();
  },
});

export { expect } from '@playwright/test';
