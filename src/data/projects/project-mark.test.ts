import { markInk, projectHex, projectLook } from './project-mark';

const image = '/picture';

test.each([
  [{ mark: 'auto', icon: 'box', image }, { image }],
  [{ mark: 'auto', icon: 'box' }, {}],
  [{ mark: 'image', icon: 'box', image }, { image }],
  [{ mark: 'text', icon: '⚖️', image }, { text: '⚖️' }],
  [{ mark: 'text', icon: '' }, {}],
  [{ mark: 'key', icon: 'box', image }, {}],
  [{ mark: 'icon', icon: 'gauge' }, { icon: 'gauge' }],
  [{ icon: 'gauge', image }, { icon: 'gauge' }],
  [{ icon: 'toString' }, {}],
] as const)('%j shows %j', (project, look) => expect(projectLook(project)).toEqual(look));

test.each([
  ['#0EA5E9', '#0ea5e9'],
  ['blue', undefined],
  ['#fff', undefined],
])('the colour %s is drawn as %s', (color, hex) => expect(projectHex({ color })).toBe(hex));

test.each([
  ['#000000', 'light'],
  ['#2563eb', 'light'],
  ['#757575', 'light'],
  ['#767676', 'dark'],
  ['#ffffff', 'dark'],
])('on %s stands %s ink', (colour, ink) => expect(markInk(colour)).toBe(ink));
