// A design frame has a size of its own: it is laid out in that size and shrunk into the room there is.
import { FRAME_VIEWPORT } from './page-document';

export const frameHtml = (html: string): string => FRAME_VIEWPORT + html;

export function frameFit(frame: { width: number; height: number }, room: number) {
  if (room <= 0 || frame.width <= 0 || frame.height <= 0) return { scale: 0, width: 0, height: 0 };
  const scale = Math.min(room / frame.width, 1);
  return { scale, width: Math.round(frame.width * scale), height: Math.round(frame.height * scale) };
}
