/*
 * Turns atlas outlines and a list of places into one square SVG tile of a Web Mercator map. The
 * first call projects all outlines to coordinates from 0 to 1 and keeps them in `outlines`, so
 * later calls skip that work. For each tile, bounding boxes rule out distant shapes, areas are
 * clipped to a slightly enlarged tile, and the remaining points are scaled to pixels and thinned
 * out. The layers are then stacked from water up to city names.
 */
import { feature, mesh } from 'topojson-client';
import type { GeometryCollection, Topology } from 'topojson-specification';
import states from 'us-atlas/states-10m.json';
import countries from 'world-atlas/countries-10m.json';

import { LAKES, type Line, MANITOULIN, OTTAWA_RIVER, PLACES, PROVINCE_BORDERS } from './canada';

type Point = readonly [x: number, y: number];
/** A line or ring with its bounding box. The whole map is 1 wide and 1 high. */
type Shape = { points: Point[]; left: number; top: number; right: number; bottom: number };
/**
 * Also describes a tile's area or, with equal sides, a single point, so `touches` can compare any
 * of these.
 */
type Box = Omit<Shape, 'points'>;

const TILE = 256;
const COLOURS = { water: '#c9dfe8', land: '#f5f2ea', road: '#ffffff', border: '#b9ae9d', name: '#5d574d' };
/**
 * Countries to draw as a whole. The United States are drawn state by state, since the outline of the whole country
 * includes the Great Lakes.
 */
const NEIGHBOURS = ['Canada', 'Greenland', 'Mexico', 'Guatemala', 'Belize', 'Cuba', 'Bahamas'];
/** Distance between a city and its name, so that a marker on the city doesn't cover the name. */
const NAME_BELOW = 14;
/** Names of cities up to this distance outside the tile are drawn, too, since part of a name can be inside. */
const NAME_MARGIN = 80 / TILE;

/** Converts longitude and latitude to Web Mercator coordinates from 0 to 1. */
function project([longitude, latitude]: readonly number[]): Point {
  // At the poles the sine would be 1 or -1 and the logarithm below infinite, so latitude stops
  // near the edge of the square map.
  const sine = Math.sin((Math.min(Math.max(latitude!, -85.05), 85.05) * Math.PI) / 180);
  // North is up, so y shrinks with latitude: longitude -90 on the equator gives 0.25 and 0.5, and
  // latitude 45 gives a y of about 0.36.
  return [longitude! / 360 + 0.5, 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)];
}

function shapeOf(line: readonly (readonly number[])[]): Shape {
  const points = line.map(project);
  const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)];
  // Uses `reduce`, since spreading a very long outline into `Math.min` can exceed the limit on
  // arguments. An empty line gets an inverted box that touches nothing.
  const least = (values: number[]) => values.reduce((one, other) => Math.min(one, other), Infinity);
  const most = (values: number[]) => values.reduce((one, other) => Math.max(one, other), -Infinity);
  return { points, left: least(xs), top: least(ys), right: most(xs), bottom: most(ys) };
}

type Outlines = Topology<Record<string, GeometryCollection<{ name: string }>>>;

function ringsOf(topology: Outlines, name: string, isWanted: (place: string) => boolean): Shape[] {
  const all = topology.objects[name]!;
  // Filters before `feature` converts the geometries, so unwanted places aren't decoded. Every
  // ring then becomes a shape with its own box, which lets distant islands be skipped one by one.
  const geometries = all.geometries.filter(({ properties }) => isWanted((properties as { name: string }).name));
  return feature(topology, { ...all, geometries })
    .features.flatMap(({ geometry }) => {
      if (geometry.type === 'Polygon') return geometry.coordinates;
      return geometry.type === 'MultiPolygon' ? geometry.coordinates.flat() : [];
    })
    .map(shapeOf);
}

function readOutlines() {
  const [world, union] = [countries, states] as unknown as Outlines[];
  // The filter given to `mesh` keeps lines shared by two different states and drops outer edges
  // such as coasts.
  return {
    land: ringsOf(world!, 'countries', (name) => NEIGHBOURS.includes(name)),
    lakes: Object.values(LAKES).map(shapeOf),
    states: [...ringsOf(union!, 'states', () => true), shapeOf(MANITOULIN)],
    rivers: [shapeOf(OTTAWA_RIVER)],
    borders: [
      ...mesh(union!, union!.objects.states!, (one, other) => one !== other).coordinates,
      ...(PROVINCE_BORDERS as Line[]),
    ].map(shapeOf),
  };
}
let outlines: ReturnType<typeof readOutlines> | undefined;

const touches = (one: Box, other: Box) =>
  one.left <= other.right && one.right >= other.left && one.top <= other.bottom && one.bottom >= other.top;

/** Clips a ring to the tile, one side after the other. */
function cut(points: Point[], { left, top, right, bottom }: Box): Point[] {
  // The sign lets one test serve all four sides. With a right limit of 0.5, x = 0.6 gives -0.1 and
  // is outside.
  const sides: [axis: 0 | 1, limit: number, sign: 1 | -1][] = [
    [0, left, 1],
    [0, right, -1],
    [1, top, 1],
    [1, bottom, -1],
  ];
  return sides.reduce((ring, [axis, limit, sign]) => {
    const isIn = (point: Point) => (point[axis] - limit) * sign >= 0;
    return ring.flatMap((point, index) => {
      // For the first point this is the last one, so the closing edge is clipped, too.
      const before = ring.at(index - 1)!;
      if (isIn(point) === isIn(before)) return isIn(point) ? [point] : [];
      // Can't divide by zero, since the two points lie on different sides of the limit. From 0.2
      // to 0.6 with a limit of 0.5, the share is 0.75.
      const share = (limit - before[axis]) / (point[axis] - before[axis]);
      const crossing: Point = [
        before[0] + share * (point[0] - before[0]),
        before[1] + share * (point[1] - before[1]),
      ];
      // On the way out only the crossing is added, because the point before was already kept in
      // its own turn.
      return isIn(point) ? [crossing, point] : [crossing];
    });
  }, points);
}

/** Draws a map tile as SVG. */
export function drawTile(zoom: number, column: number, row: number): string {
  outlines ??= readOutlines();
  const count = 2 ** zoom;
  const around = (margin: number): Box => ({
    left: (column - margin) / count,
    top: (row - margin) / count,
    right: (column + 1 + margin) / count,
    bottom: (row + 1 + margin) / count,
  });
  // Clipping creates edges along this box. The margin moves them 12.8 pixels outside the picture,
  // where the outline drawn around the land doesn't show.
  const tile = around(0.05);
  // At zoom 2, an x of 0.3 in column 1 becomes (1.2 - 1) * 256 = 51.2 pixels.
  const place = ([x, y]: Point): Point => [(x * count - column) * TILE, (y * count - row) * TILE];

  const path = (points: Point[]) => {
    // Infinity makes the first point count as far. Distances are measured from the last point
    // kept, so many tiny steps still add up, and the final point stays so that lines end where
    // they should.
    let last: Point = [Infinity, Infinity];
    const steps = points.map(place).filter((point, index) => {
      const isFar = Math.abs(point[0] - last[0]) + Math.abs(point[1] - last[1]) > 0.6;
      if (!isFar && index < points.length - 1) return false;
      last = point;
      return true;
    });
    return `M${steps.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`;
  };
  const near = (shapes: Shape[]) => shapes.filter((shape) => touches(shape, tile));
  const areas = (shapes: Shape[]) =>
    near(shapes)
      .map(({ points }) => cut(points, tile))
      .filter((ring) => ring.length > 2)
      .map((ring) => `${path(ring)}Z`)
      .join('');
  // Lines aren't clipped with `cut`, which would treat them as rings and join their ends.
  const lines = (shapes: Shape[]) => near(shapes).map(({ points }) => path(points)).join('');

  const [land, lakes, union] = [areas(outlines.land), areas(outlines.lakes), areas(outlines.states)];
  const names = PLACES.filter(([, , , fromZoom]) => zoom >= fromZoom).flatMap(([name, longitude, latitude]) => {
    const [x, y] = project([longitude, latitude]);
    if (!touches({ left: x, right: x, top: y, bottom: y }, around(NAME_MARGIN))) return [];
    const [left, top] = place([x, y]);
    return `<text x="${left.toFixed(1)}" y="${(top + NAME_BELOW).toFixed(1)}">${name}</text>`;
  });
  // Zoomed-in maps are often empty. Draw a street grid, so that customers see the map move.
  const streets = zoom < 10 ? '' : `<path d="M0 40H128M72 0V128" stroke="${COLOURS.road}" stroke-width="3"/>`;
  // Rivers widen by 1.4 per zoom level: 1 pixel at zoom 5, about 5.4 at zoom 10, and 40 from zoom
  // 16 on.
  const riverWidth = Math.min(Math.max(1.4 ** (zoom - 5), 0.8), 40);

  // States come after the lakes, so `MANITOULIN`, which is in the same list, is painted over the
  // water. The 128-pixel pattern fits twice into a tile, so streets continue in the next one.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${TILE} ${TILE}" width="${TILE}" height="${TILE}">
<rect width="${TILE}" height="${TILE}" fill="${COLOURS.water}"/>
<pattern id="land" width="128" height="128" patternUnits="userSpaceOnUse"><path d="M0 0H128V128H0Z" fill="${COLOURS.land}"/>${streets}</pattern>
<path d="${land}" fill="url(#land)"/>
<path d="${lakes}" fill="${COLOURS.water}"/>
<path d="${union}" fill="url(#land)"/>
<g fill="none" stroke-linejoin="round" stroke-linecap="round">
<path d="${lines(outlines.rivers)}" stroke="${COLOURS.water}" stroke-width="${riverWidth.toFixed(1)}"/>
<path d="${lines(outlines.borders)}" stroke="${COLOURS.border}" stroke-dasharray="5 4"/>
<path d="${land}" stroke="${COLOURS.border}" stroke-width="0.6"/>
</g>
<g font-family="Helvetica, Arial, sans-serif" font-size="12" text-anchor="middle" fill="${COLOURS.name}" stroke="${COLOURS.land}" stroke-width="3" paint-order="stroke">${names.join('')}</g>
</svg>`;
}
