/** A point of an outline. The line is curved, except at points marked as corners. */
export type Point = readonly [x: number, y: number, corner?: 'corner'];

export const round = (value: number) => Math.round(value * 10) / 10;

/** Returns the data of an SVG path for a smooth line through the points. */
export function curve(points: readonly Point[], isClosed = true): string {
  const count = points.length;
  const at = (index: number): Point =>
    isClosed ? points[(index + count) % count]! : points[Math.min(Math.max(index, 0), count - 1)]!;
  const segments = isClosed ? count : count - 1;
  let path = `M${round(at(0)[0])} ${round(at(0)[1])}`;
  for (let index = 0; index < segments; index++) {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]) / 3;
    const control = (end: Point, a: Point, b: Point, sign: 1 | -1): [number, number] => {
      const [dx, dy] = end[2] ? [to[0] - from[0], to[1] - from[1]] : [b[0] - a[0], b[1] - a[1]];
      const size = Math.hypot(dx, dy) || 1;
      return [end[0] + (sign * dx * length) / size, end[1] + (sign * dy * length) / size];
    };
    const [c1x, c1y] = control(from, before, to, 1);
    const [c2x, c2y] = control(to, from, after, -1);
    path += `C${round(c1x)} ${round(c1y)} ${round(c2x)} ${round(c2y)} ${round(to[0])} ${round(to[1])}`;
  }
  return isClosed ? `${path}Z` : path;
}

/** Completes a symmetrical outline. `right` is its right side from top to bottom. */
export const mirrored = (right: readonly Point[]): Point[] => [
  ...right,
  ...[...right].reverse().map(([x, y, corner]): Point => [-x, y, corner]),
];

export type Joint = readonly [x: number, y: number, radius: number];

/** Returns the point and half width of a limb at position `t`, from 0 (first joint) to 1 (last joint). */
export function along(joints: readonly Joint[], t: number): Joint {
  const position = Math.min(Math.max(t, 0), 1) * (joints.length - 1);
  const index = Math.min(Math.floor(position), joints.length - 2);
  const f = position - index;
  const p = [
    joints[Math.max(index - 1, 0)]!,
    joints[index]!,
    joints[index + 1]!,
    joints[Math.min(index + 2, joints.length - 1)]!,
  ];
  const mix = (axis: 0 | 1 | 2) => {
    const [a, b, c, d] = [p[0]![axis], p[1]![axis], p[2]![axis], p[3]![axis]];
    return (
      0.5 *
      (2 * b +
        (c - a) * f +
        (2 * a - 5 * b + 4 * c - d) * f * f +
        (3 * b - a - 3 * c + d) * f * f * f)
    );
  };
  return [mix(0), mix(1), mix(2)];
}

/** Returns the outline of a limb or sleeve between two positions. `ease` is the room between limb and fabric. */
export function tube(
  joints: readonly Joint[],
  from: number,
  to: number,
  ease: (t: number) => number = () => 0,
  steps = 8,
): Point[] {
  const left: Point[] = [];
  const right: Point[] = [];
  for (let step = 0; step <= steps; step++) {
    const t = from + ((to - from) * step) / steps;
    const [x, y, radius] = along(joints, t);
    const [ax, ay] = along(joints, t - 0.02);
    const [bx, by] = along(joints, t + 0.02);
    const size = Math.hypot(bx - ax, by - ay) || 1;
    const [nx, ny] = [(by - ay) / size, -(bx - ax) / size];
    const half = radius + ease((t - from) / (to - from || 1));
    const corner = step === 0 || step === steps ? ('corner' as const) : undefined;
    right.push([x + nx * half, y + ny * half, corner]);
    left.push([x - nx * half, y - ny * half, corner]);
  }
  return [...right, ...left.reverse()];
}

/** Creates a generator of random numbers from 0 to 1. The same seed always gives the same numbers. */
export function seededRandom(seed: string): () => number {
  let state = 2166136261;
  for (let index = 0; index < seed.length; index++) {
    state = Math.imul(state ^ seed.charCodeAt(index), 16777619);
  }
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let value = Math.imul(state ^ (state >>> 15), 1 | state);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296;
  };
}

/** Mixes two colours in the form #rrggbb. `share` 0 returns the first colour, 1 the second. */
export function blend(from: string, to: string, share: number): string {
  const channel = (hex: string, index: number) =>
    parseInt(hex.slice(1 + index * 2, 3 + index * 2), 16);
  return `#${[0, 1, 2]
    .map((index) =>
      Math.round(channel(from, index) * (1 - share) + channel(to, index) * share)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

/** Returns the perceived brightness of a colour, from 0 (black) to 1 (white). */
export function brightness(hex: string): number {
  const [red, green, blue] = [1, 3, 5].map(
    (start) => parseInt(hex.slice(start, start + 2), 16) / 255,
  );
  return 0.3 * red! + 0.59 * green! + 0.11 * blue!;
}
