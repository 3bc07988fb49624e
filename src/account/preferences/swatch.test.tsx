import { render, screen } from '@testing-library/react-native';

import { paletteCards } from './palette-cards';
import { Swatch } from './swatch';

test('a glow reaches the phone as faint as its colour is', () => {
  const colours = paletteCards()[0]!.dark;
  render(<Swatch colours={colours} />);
  // Each stop as its offset, then its colour with the opacity in the top byte.
  const [, middle] = screen.UNSAFE_root.findAll(({ props }) => Array.isArray(props.gradient))[0]!.props.gradient;
  const wanted = Number(colours.glow1.match(/[\d.]+/g)![3]);
  expect(wanted).toBeLessThan(0.9);
  expect((middle >>> 24) / 255).toBeCloseTo(wanted, 1);
});
