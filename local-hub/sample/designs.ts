// Designs of the harbour project: screens as the designer agent draws them, each a page of its own.
import type { DesignFrame, DesignRecord, FrameVersion } from '@/data/designs/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER } from './people';

/**
 * A frame with the pages it has been through. The one to show is current_version, which counts
 * from 1, so it is found at that place minus one in versions.
 */
export interface HubFrame extends DesignFrame {
  /** The oldest first. */
  versions: (FrameVersion & { html: string })[];
}

export interface HubDesign extends DesignRecord {
  frames: HubFrame[];
}

/**
 * Shared by all pages. Border-box keeps the padding within the 100vh, so a short page does not
 * scroll. The wave's margin of -24px undoes the padding of the body and lets it reach both edges.
 * The class night wins over the plain body rule because a class weighs more than an element name.
 */
const STYLE = `
body { margin: 0; padding: 24px; box-sizing: border-box; min-height: 100vh; font: 16px/1.5 system-ui; color: #0b2b3a; background: #eef6f8 }
h1 { font-size: 30px; line-height: 1.15; margin: 32px 0 8px }
p { margin: 0 0 20px; color: #48626e }
label { display: block; margin-bottom: 14px; font-size: 13px }
input { display: block; width: 100%; box-sizing: border-box; margin-top: 4px; padding: 13px; font: inherit; border: 1px solid #b9cdd5; border-radius: 10px; background: #fff }
button { width: 100%; padding: 14px; font: 600 16px system-ui; color: #fff; background: #0f766e; border: 0; border-radius: 10px }
.wave { height: 120px; margin: 0 -24px; background: radial-gradient(60px 34px at 60px 0, transparent 98%, #2a9db5) 0 0/120px 100% }
.tile { padding: 18px; margin-bottom: 12px; background: #fff; border-radius: 14px } .tile b { display: block; font-size: 34px }
.night { color: #cfe6ee; background: #06171f } .night p { color: #86a5b1 } .night .tile { background: #0e2833 }`;

/**
 * Each page carries its own styles and needs nothing from outside. Body and look are put in as
 * they stand, without escaping, so they have to be valid HTML; look becomes the class of the body.
 */
const page = (body: string, look = '') => `<style>${STYLE}</style><body class="${look}">${body}</body>`;

/**
 * Only the title and the button differ between the versions of the sign-in screen, which makes the
 * steps from one to the next easy to compare.
 */
const signIn = (title: string, button: string) =>
  page(
    `<div class="wave"></div><h1>${title}</h1><p>One account for every harbour that you work for.</p>
    <label>E-mail<input value="harbour.master@cork.example"></label><label>Password<input type="password" value="high water"></label>
    <button>${button}</button>`,
  );

/**
 * The same content by day and by night. Calling it with 'night' changes nothing but the class on
 * the body, and an empty look leaves the day colours.
 */
const levels = (look = '') =>
  page(
    `<h1>Cork, quay 3</h1><p>Rising, high water at 14:52</p>
    ${[
      ['Now', '3.14 m'],
      ['In an hour', '3.61 m'],
      ['Alarm above', '4.20 m'],
    ]
      .map(([what, level]) => `<div class="tile">${what}<b>${level}</b></div>`)
      .join('')}<div class="wave"></div>`,
    look,
  );

/**
 * A frame in shorthand: its name, its size, and its versions from old to new, each with the page
 * and perhaps a note on what changed.
 */
type Sketch = [name: string, width: number, height: number, versions: [html: string, note?: string][]];

/**
 * Defaults come first and fields after them, so a design can replace runner or thread_id; frames
 * are set last and cannot be replaced that way.
 */
function design(id: string, title: string, fields: Partial<DesignRecord>, frames: Sketch[]): HubDesign {
  // Ids and version numbers come from the position: the phone of design-sign-in is
  // design-sign-in-1, and its three versions make current_version 3. Frames stand in one row, 480
  // apart, so a phone 390 wide leaves a gap of 90. A frame wider than 480 would reach into the
  // next; the tablet with 1024 is the last in its row.
  return {
    id,
    project_id: 'harbour',
    title,
    runner: 'designer',
    thread_id: null,
    ...fields,
    frames: frames.map(([name, width, height, versions], at) => ({
      id: `${id}-${at + 1}`,
      name,
      width,
      height,
      current_version: versions.length,
      x: at * 480,
      y: 0,
      versions: versions.map(([html, note], place) => ({ version: place + 1, note, html })),
    })),
  };
}

/**
 * Three stages of a design: one with several versions and a session it belongs to, one whose
 * second frame turned dark in version 2, and design-print, which has no frames yet. Other
 * companies get an empty list.
 */
export const sampleDesigns = ({ id }: CompanySeed): { designs: HubDesign[] } => ({
  designs:
    id !== TIDEWATER
      ? []
      : [
          design('design-sign-in', 'Sign-in for harbour masters', { thread_id: `t-${TIDEWATER}-24` }, [
            [
              'Phone',
              390,
              844,
              [
                [signIn('Sign in', 'Sign in')],
                [signIn('Welcome aboard', 'Sign in'), 'Friendlier words'],
                [signIn('Welcome back', 'Go to my harbours'), 'The button says where it leads'],
              ],
            ],
            ['Tablet on the bridge', 1024, 768, [[signIn('Welcome back', 'Go to my harbours')]]],
          ]),
          design('design-levels', 'Water levels at a glance, by day and on the night watch', { runner: 'session' }, [
            ['By day', 390, 844, [[levels()]]],
            ['Night watch', 390, 844, [[levels()], [levels('night'), 'Dark, so that the eyes stay used to the night']]],
          ]),
          design('design-print', 'A week of tides on one page', {}, []),
        ],
});
