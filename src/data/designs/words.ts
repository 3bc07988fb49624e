/*
 * Holds the texts about designs and builds the short lines that describe a design or a frame from
 * its record.
 */
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';

import type { DesignFrame, DesignRecord } from './records';

/**
 * The keys of `runner` match the runners of DesignRecord, so designLine can look up the word
 * directly.
 */
export const DESIGN_WORDS = {
  runner: { designer: 'Designer', session: 'Fresh session' },
  chat: 'Design chat',
  noChat: 'This design has no chat yet.',
  noFrames: 'No frames yet',
  noFramesBody: 'Ask in the design chat: “Draw the sign-in screen for phone.” Frames show here as they are made.',
  noDesigns: 'No designs yet',
  noDesignsBody: 'Start one on the web or the desktop app; it shows here to look through.',
  notFound: 'This design could not be loaded.',
  frameFailed: 'This frame could not be loaded.',
  earlier: 'Earlier version',
  later: 'Later version',
  latest: 'Back to latest',
} as const;

/**
 * An empty list is counted too; designLine skips the count only when `frames` is missing.
 */
export const frameCount = (frames: readonly DesignFrame[]) => counted(frames.length, 'frame');

/** "Designer · 3 frames" */
export const designLine = ({ runner, frames }: DesignRecord) =>
  dotted(DESIGN_WORDS.runner[runner], frames && frameCount(frames));

/**
 * A frame of 390 by 844 pixels reads "390 × 844".
 */
export const frameSize = ({ width, height }: DesignFrame) => `${width} × ${height}`;
