// What the phone's other apps get from this one.

/** Read only, as Android's flag for it. */
const GRANT_READ = 1;
/** There is an app for these. */
const SHOWN = /\.pdf$/;

export class OtherApps {
  /** Addresses of pages and files that were opened there. */
  readonly opened: string[] = [];
  /** Files for which the share sheet has come. */
  readonly shared: string[] = [];
}

interface Intent {
  data: string;
  flags?: number;
}

export const filesForOthers = ({ opened, shared }: OtherApps) => ({
  sharing: { shareAsync: async (file: string) => void shared.push(file) },
  intents: {
    startActivity: async (action: string, { data, flags = 0 }: Intent) => {
      if (data.startsWith('file:')) throw new Error(`${data} exposed beyond app through Intent.getData()`);
      if (action !== 'android.intent.action.VIEW' || !SHOWN.test(data)) throw new Error(`No Activity found: ${action}`);
      if (!(flags & GRANT_READ)) throw new Error(`Permission Denial: ${data} is not exported`);
      opened.push(data);
      return {};
    },
  },
});
