// Shares of a hundred in words. Screens write them differently: the test shows both ways side by side.

/** A part of what was used: "0.0%", "<0.1%", "33.3%". */
export const formatShare = (share: number) => (share > 0 && share < 0.1 ? '<0.1%' : `${share.toFixed(1)}%`);

/** How full a device is: "0.4%", "58%". */
export const percent = (share: number) =>
  `${share > 0 && share < 1 ? Math.round(share * 10) / 10 : Math.round(share)}%`;
