// What the hub is asked when somebody signs in or out, and how this phone registers for pushes.

export interface CodeRequest {
  /** The SHA-256 of a verifier that only this phone knows: whoever trades the code must show the verifier. */
  challenge: string;
  state: string;
  redirect_port: number;
  /** The device's name, for the person's list of sign-ins. */
  name: string;
}

export interface PushDeviceBody {
  platform: 'android' | 'ios';
  token: string;
  app_version: string;
  device_name: string;
}

export interface PushDevice {
  id: string;
  /** The device that asks. */
  this: boolean;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /auth/password': { body: { email: string; password: string }; answer: void };
    'POST /auth/second-factor': { body: { code: string }; answer: void };
    'POST /auth/email': { body: { email: string }; answer: void };
    'POST /auth/desktop/code': { body: CodeRequest; answer: { redirect: string } };
    'POST /auth/desktop/token': { body: { code: string; verifier: string }; answer: { session: string } };
    'POST /auth/logout': { answer: void };
    'GET /me/push-devices': { answer: { devices: PushDevice[] } };
    'POST /me/push-devices': { body: PushDeviceBody; answer: void };
    'DELETE /me/push-devices/{id}': { answer: void };
  }
}
