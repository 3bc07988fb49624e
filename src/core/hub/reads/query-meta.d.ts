// What a query can say in its `meta` about when it is read.
import '@tanstack/react-query';

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: {
      /** Only live messages keep it current. Without a live socket it is read every few seconds. */
      live?: boolean;
      /** How long it rests, in ms, before it is read for another live message. */
      rest?: number;
      /** The rest of its screen waits for it, or stands below it. So it is read before the others. */
      first?: boolean;
      /** It fails for as long as somebody's device is away, and is not tried again by itself. */
      retriedByHand?: boolean;
      /** Whether the screen that reads it is in front. The screen's own client puts it here. */
      isInFront?: () => boolean;
    };
  }
}
