import { PROJECT_COLORS, projectColor } from './project-mark';

test('a colour that the app does not know is none', () => {
  expect(PROJECT_COLORS.map((color) => projectColor({ color }))).toEqual(PROJECT_COLORS);
  expect(projectColor({ color: 'ultraviolet' })).toBeUndefined();
});
