// Drawings of react-native-svg, from the props that its native views take.
import type { Props, ShadowNode } from '../tree/shadow-node';
import type { View } from '../tree/view';
import { cssColour } from './colours';
import { element } from './html';

type Brush = { type?: number; payload?: unknown; brushRef?: string } | number | string | null | undefined;

const CAPS = ['butt', 'round', 'square'];
const JOINS = ['miter', 'round', 'bevel'];
const RULES = ['evenodd', 'nonzero'];

function paint(brush: Brush): string | undefined {
  if (brush === null || brush === undefined) return 'none';
  if (typeof brush !== 'object') return cssColour(brush);
  if (brush.brushRef !== undefined) return `url(#${brush.brushRef})`;
  return brush.payload === undefined ? 'currentColor' : cssColour(brush.payload);
}

/** An element has the look that its props name. The rest it has from the group around it. */
function look(props: Props) {
  const named = (props.propList ?? []) as string[];
  const given = <T>(name: string, value: T) => (named.includes(name) ? value : undefined);
  return {
    fill: given('fill', paint(props.fill as Brush)),
    'fill-opacity': given('fillOpacity', props.fillOpacity),
    'fill-rule': given('fillRule', RULES[Number(props.fillRule)]),
    stroke: given('stroke', paint(props.stroke as Brush)),
    'stroke-opacity': given('strokeOpacity', props.strokeOpacity),
    'stroke-width': given('strokeWidth', props.strokeWidth),
    'stroke-linecap': given('strokeLinecap', CAPS[Number(props.strokeLinecap)]),
    'stroke-linejoin': given('strokeLinejoin', JOINS[Number(props.strokeLinejoin)]),
    'stroke-dasharray': given('strokeDasharray', (props.strokeDasharray as unknown[] | undefined)?.join(' ')),
    'stroke-dashoffset': given('strokeDashoffset', props.strokeDashoffset),
    opacity: props.opacity,
    transform: Array.isArray(props.matrix) ? `matrix(${props.matrix.join(' ')})` : undefined,
  };
}

const pick = (props: Props, ...names: string[]) => Object.fromEntries(names.map((name) => [name, props[name]]));

/** Places and colours, one after another. */
function gradientStops(props: Props) {
  const stops = (props.gradient ?? []) as number[];
  return stops.flatMap((at, index) =>
    index % 2 === 0 ? [element('stop', { offset: at, 'stop-color': cssColour(stops[index + 1]) })] : [],
  );
}

function shape(node: ShadowNode): string {
  const { props, children, family } = node;
  const inner = children.map(shape).join('');
  const gradient = () => ({
    id: props.name,
    gradientUnits: props.gradientUnits === 1 ? 'userSpaceOnUse' : 'objectBoundingBox',
    gradientTransform: Array.isArray(props.gradientTransform) ? `matrix(${props.gradientTransform.join(' ')})` : undefined,
  });
  switch (family.component) {
    case 'RNSVGPath':
      return element('path', { d: props.d, ...look(props) });
    case 'RNSVGCircle':
      return element('circle', { ...pick(props, 'cx', 'cy', 'r'), ...look(props) });
    case 'RNSVGEllipse':
      return element('ellipse', { ...pick(props, 'cx', 'cy', 'rx', 'ry'), ...look(props) });
    case 'RNSVGRect':
      return element('rect', { ...pick(props, 'x', 'y', 'width', 'height', 'rx', 'ry'), ...look(props) });
    case 'RNSVGLine':
      return element('line', { ...pick(props, 'x1', 'y1', 'x2', 'y2'), ...look(props) });
    case 'RNSVGRadialGradient': {
      const place = pick(props, 'cx', 'cy', 'fx', 'fy');
      return element('radialGradient', { ...gradient(), ...place, r: props.rx }, gradientStops(props).join(''));
    }
    case 'RNSVGLinearGradient':
      return element('linearGradient', { ...gradient(), ...pick(props, 'x1', 'y1', 'x2', 'y2') }, gradientStops(props).join(''));
    case 'RNSVGDefs':
      return element('defs', {}, inner);
    default:
      return element('g', look(props), inner);
  }
}

export function drawing({ node }: View): string {
  const { vbWidth, vbHeight, minX = 0, minY = 0, align, meetOrSlice, color } = node.props;
  return element(
    'svg',
    {
      width: '100%',
      height: '100%',
      viewBox: vbWidth ? `${minX} ${minY} ${vbWidth} ${vbHeight}` : undefined,
      preserveAspectRatio: align ? `${align}${meetOrSlice === 1 ? ' slice' : ''}` : undefined,
      style: `color:${cssColour(color) ?? '#000'}`,
    },
    node.children.map(shape).join(''),
  );
}
