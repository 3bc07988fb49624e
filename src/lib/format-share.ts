export const formatShare = (percent: number) => (percent > 0 && percent < 0.1 ? '<0.1%' : `${percent.toFixed(1)}%`);
