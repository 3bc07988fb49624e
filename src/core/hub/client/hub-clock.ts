/** How far the hub's clock is ahead of the phone's, in ms. A phone may be wrong by hours. */
let ahead = 0;

export function noteHubTime({ headers }: Response) {
  const at = Date.parse(headers.get('Date') ?? '');
  if (at) ahead = at - Date.now();
}

/** About the time that the hub would give to something that happens now. */
export const hubNow = () => Date.now() + ahead;
