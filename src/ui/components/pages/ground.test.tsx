import { render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { Ellipse, LinearGradient, RadialGradient } from 'react-native-svg';

import { setColourChoice } from '@/ui/theme/colour-choice';

import { Ground } from './ground';

const light = { color: '#ff0000', x: 50, y: 100, stop: 30 };

test('the lights of a palette shine only as strongly as their colours say', () => {
  setColourChoice({ palette: 'sea', mode: 'dark' });
  render(<Ground ground={{ kind: 'field' }} />);
  const centres = screen.UNSAFE_getAllByType(RadialGradient).map((glow) => glow.props.children[0].props.stopOpacity);
  expect(centres).toEqual([0.44, 0.46, 0.44 * 0.55, 0.46 * 0.5]);
});

test('the light of a theme has the shape of the window', () => {
  const { width, height } = Dimensions.get('window');
  render(<Ground ground={{ kind: 'glow', lights: [light] }} />);
  expect(screen.UNSAFE_getByType(Ellipse).props).toMatchObject({ cy: height, rx: 0.7 * width, ry: 0.7 * height });
});

test('a gradient of one light has the two stops that Android needs', () => {
  render(<Ground ground={{ kind: 'linear', angle: 90, lights: [light] }} />);
  expect(screen.UNSAFE_getByType(LinearGradient).props.children).toHaveLength(2);
});
