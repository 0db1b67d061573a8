/*
 * Turns a subject and a shot into a finished picture. Bags and gift cards go to the still life
 * code, front shots show the garment hollow without a wearer, and the rest, including scarves from
 * the front, show it on a person. The view follows from the cut and hem, the background is painted
 * first, and later shapes cover earlier ones, so the order of draw calls is the order of layers.
 * Choices come from random streams seeded with text built on the subject's seed, so adding or
 * moving a draw changes existing pictures.
 */
import { drawPants, drawSkirt } from './bottoms';
import { Drawing, type View } from './drawing';
import {
  type Arm,
  ARMS,
  drawArm,
  drawBody,
  drawHairBehind,
  drawHead,
  drawLegs,
  mirrorJoints,
  MODELS,
  stance,
} from './figure';
import type { GarmentDrawing } from './garments';
import { blend, brightness, type Joint, seededRandom } from './geometry';
import { drawJacket } from './jackets';
import { drawStillLife } from './stillLife';
import { drawSwim } from './swimwear';
import { drawBodice, drawCollarBehind, drawInside, drawSleeve } from './tops';

export type Subject = {
  /** The same seed gives the same person and pose. */
  seed: string;
  brand: 'kestrine' | 'tovrin';
  drawing: GarmentDrawing;
  colour: string;
};
/**
 * Apart from framing, "look" also flips the turn of the hips and picks another pose than "worn",
 * while "detail" is a close crop of the same person and pose as "worn".
 */
export type Shot = 'worn' | 'front' | 'back' | 'detail' | 'look';

/** Background colours of product pictures. */
const WALLS = {
  kestrine: ['#e9e4dc', '#e6e3df', '#ebe5df', '#e3e2dd'],
  tovrin: ['#eceaf0', '#f1e8e6', '#e6ebec', '#efece2'],
} as const;

/**
 * Must be asked before a view is chosen: `viewOf` has no case for these cuts and would frame them
 * like a top.
 */
export const isStillLife = ({ cut }: GarmentDrawing) =>
  cut === 'tote' || cut === 'crossbody' || cut === 'clutch' || cut === 'giftcard';

function viewOf(garment: GarmentDrawing, shot: Shot): View {
  // Views are always 2:3 and centred on `x`, so only the top and height need choosing. For
  // example, `frame(104, 210, 6)` spans x from -64 to 76 and y from 104 to 314.
  const frame = (top: number, height: number, x = 0): View => ({
    x: x - height / 3,
    y: top,
    width: (height * 2) / 3,
    height,
  });
  if (shot === 'detail') {
    if (garment.cut === 'pants' || garment.cut === 'skirt') return frame(268, 205, 8);
    return frame(104, 210, 6);
  }
  const hem = garment.hem ?? 390;
  switch (garment.cut) {
    // The extra test of `garment.hem` matters because a missing hem has become 390 above and would
    // pass for shorts. With a hem of 500 the view ends at 190 + 410 = 600, which is 100 below the
    // hem; full-length pants end at 884.
    case 'pants':
      return shot === 'look'
        ? frame(48, 850)
        : hem < 600 && garment.hem
          ? frame(190, hem - 90, 2)
          : frame(232, 652, 2);
    case 'skirt':
      return shot === 'look'
        ? frame(48, Math.max(hem + 150, 700))
        : frame(190, Math.max(hem - 110, 480), 2);
    case 'dress':
      // The height grows with the hem, so the space below it stays constant until the minimum
      // takes over. A hem of 660 gives 96 + 640 = 736 from the front and 58 + 630 = 688 when worn.
      return frame(shot === 'front' ? 96 : 58, Math.max(hem + (shot === 'front' ? -20 : -30), 490));
    case 'jacket':
      return shot === 'look'
        ? frame(48, 850)
        : frame(shot === 'front' ? 84 : 54, Math.max(hem + (shot === 'front' ? -20 : 8), 430));
    case 'swimsuit':
    case 'bikini':
      return frame(shot === 'front' ? 106 : 52, shot === 'front' ? 360 : 500);
    default:
      return shot === 'look'
        ? frame(48, 850)
        : frame(
            shot === 'front' ? 92 : 52,
            Math.max(hem + (shot === 'front' ? -30 : 32), shot === 'front' ? 350 : 425),
          );
  }
}

/**
 * Call this before drawing anything else, as its rectangle would cover earlier shapes. The
 * rectangle is three times the view in both directions, with the view in its middle. The floor
 * shadows have fixed coordinates that suit a standing figure, so pictures without one pass
 * `hasFloor: false`.
 */
export function studio(drawing: Drawing, wall: string, { hasFloor = true } = {}) {
  const { x, y, width, height } = drawing.view;
  const glow = drawing.define(
    (id) =>
      `<radialGradient id="${id}" cx="0.42" cy="0.36" r="0.85"><stop offset="0" stop-color="${blend(wall, '#ffffff', 0.55)}"/><stop offset="0.62" stop-color="${wall}"/><stop offset="1" stop-color="${blend(wall, '#6b5f58', 0.16)}"/></radialGradient>`,
  );
  drawing.add(
    `<rect x="${x - width}" y="${y - height}" width="${width * 3}" height="${height * 3}" fill="url(#${glow})"/>`,
  );
  if (!hasFloor) return;
  // Shadows of the model on the floor and, faintly, on the wall.
  drawing.cast(6, 858, 150, 21, 0.42);
  drawing.cast(42, 380, 150, 420, 0.13);
}

type Companion = { drawing: GarmentDrawing; colour: string };

/** Chooses plain clothes to wear with the garment, so that the garment itself stands out. */
function companions({ drawing: garment, colour, brand, seed }: Subject): {
  top?: Companion;
  bottom?: Companion;
} {
  // A stream of its own keeps these choices independent of those for the wall, person and turn.
  const random = seededRandom(`${seed} with`);
  const isDark = brightness(colour) < 0.42;
  const quiet =
    brand === 'kestrine'
      ? ['#efe9df', '#d8ccba', '#2d2b30', '#f6f3ee']
      : ['#f4f2ef', '#25252b', '#d9d4cd', '#ffffff'];
  const light = quiet[random() < 0.5 ? 0 : 3]!;
  if (garment.cut === 'top' || garment.cut === 'jacket' || garment.cut === 'scarf') {
    // Denim is never paired with denim. For such a garment `&&` stops before a number is drawn, so
    // the later draws of this stream move up by one.
    const isDenim =
      garment.surface !== 'denim' && (brand === 'tovrin' ? random() < 0.7 : random() < 0.3);
    const bottom: Companion = isDenim
      ? {
          drawing: { cut: 'pants', leg: random() < 0.5 ? 'straight' : 'wide', surface: 'denim' },
          colour: isDark ? '#9db4c9' : '#3f5877',
        }
      : {
          drawing: { cut: 'pants', leg: 'wide', surface: 'matte' },
          colour: isDark ? '#d9cdbb' : '#35323a',
        };
    if (garment.cut === 'top') return { bottom };
    return {
      bottom,
      top: {
        drawing: {
          cut: 'top',
          neck: garment.cut === 'scarf' ? 'crew' : random() < 0.5 ? 'scoop' : 'crew',
          sleeve: garment.cut === 'scarf' ? 'long' : 'none',
          fit: 'slim',
          surface: 'matte',
        },
        colour: isDark ? light : brightness(colour) > 0.75 ? '#c9b8a4' : '#f5f1ea',
      },
    };
  }
  // The second draw for the neck happens only if the first fails, which gives shares of about 40%
  // scoop, 30% v and 30% crew.
  if (garment.cut === 'pants' || garment.cut === 'skirt') {
    return {
      top: {
        drawing: {
          cut: 'top',
          neck: random() < 0.4 ? 'scoop' : random() < 0.5 ? 'v' : 'crew',
          sleeve: random() < 0.5 ? 'short' : 'long',
          fit: 'slim',
          surface: brand === 'kestrine' ? 'knit' : 'rib',
        },
        colour: isDark ? light : brightness(colour) > 0.72 ? '#33313a' : '#f6f2ea',
      },
    };
  }
  return {};
}

export function drawProduct(subject: Subject, shot: Shot): Drawing {
  const { drawing: garment, colour, brand, seed } = subject;
  const random = seededRandom(seed);
  // The first draw of the plain seed picks the wall, so all shots of a product share it. The
  // factor 4 must match the length of both lists in `WALLS`.
  const wall = WALLS[brand][Math.floor(random() * 4)]!;
  if (isStillLife(garment)) return drawStillLife(subject, shot, wall);

  if (shot === 'front' && garment.cut !== 'scarf') {
    const drawing = new Drawing(viewOf(garment, shot));
    studio(drawing, blend(wall, '#ffffff', 0.55), { hasFloor: false });
    const { y, height } = drawing.view;
    // The shadow is derived from the view, so it keeps its proportion to garments of different
    // length. A view from 92 with height 360 gives the values 282.8, 97.2 and 180.
    drawing.cast(12, y + height * 0.53, height * 0.27, height * 0.5, 0.2);
    drawHollow(drawing, garment, colour);
    return drawing;
  }
  const drawing = new Drawing(viewOf(garment, shot), stance(turnOf(seed, shot)));
  studio(drawing, wall);
  drawPerson(drawing, subject, shot);
  return drawing;
}

/** Returns the side to which the hips move: 1 or -1, see `stance`. */
export const turnOf = (seed: string, shot: Shot) =>
  seededRandom(`${seed} turn`)() < 0.5 !== (shot === 'look') ? 1 : -1;

export function drawPerson(drawing: Drawing, subject: Subject, shot: Shot, person?: number) {
  const { drawing: garment, colour, brand, seed } = subject;
  const random = seededRandom(`${seed} person`);
  // Drawn even when `person` is given, so that a fixed person doesn't shift the draws for the pose
  // and shoes.
  const randomIndex = Math.floor(random() * MODELS.length);
  const model = MODELS[person ?? randomIndex]!;
  const isBack = shot === 'back';

  const poses: (readonly [Arm, Arm])[] = [
    ['relaxed', 'hip'], ['relaxed', 'behind'], ['hip', 'relaxed'], ['pocket', 'relaxed'],
    ['behind', 'behind'],
  ];
  // A look moves two places on in the list and wraps around, so it never repeats the pose of the
  // worn shot. A draw of 0.7 gives index 3 when worn and, from 5.5, index 0 in a look.
  const [leftPose, rightPose] = isBack
    ? (['relaxed', 'relaxed'] as const)
    : poses[Math.floor(random() * poses.length + (shot === 'look' ? 2 : 0)) % poses.length]!;
  const arms: (readonly Joint[])[] = [mirrorJoints(ARMS[leftPose]), ARMS[rightPose]];
  const { top, bottom } = companions(subject);
  const upper: Companion | undefined =
    garment.cut === 'top' || garment.cut === 'dress' ? { drawing: garment, colour } : top;
  const isBare = garment.cut === 'swimsuit' || garment.cut === 'bikini';

  if (!isBack) drawHairBehind(drawing, model);
  if (upper && !isBack) drawInside(drawing, upper.drawing, upper.colour, false);
  if (garment.cut === 'jacket' && !isBack) drawCollarBehind(drawing, garment, colour);
  const shoe =
    brand === 'kestrine'
      ? brightness(colour) > 0.5
        ? '#b58f6a'
        : '#2b2325'
      : random() < 0.5
        ? '#f3f1ec'
        : '#2a282d';
  [leftPose, rightPose].forEach((pose, index) =>
    drawArm(drawing, model, arms[index]!, pose === 'relaxed'),
  );
  drawBody(drawing, model, isBack);
  drawLegs(drawing, model, shoe, isBare ? 'bare' : brand === 'kestrine' ? 'heel' : 'flat');

  const lower = () => {
    if (garment.cut === 'pants') drawPants(drawing, garment, colour, { isBack });
    else if (garment.cut === 'skirt') drawSkirt(drawing, garment, colour, { isBack });
    else if (bottom) drawPants(drawing, bottom.drawing, bottom.colour, { isBack });
  };
  // Whatever is drawn last lies on top. Slim tops and the companion tops of other garments come
  // first, so that the waistband covers their lower edge; looser tops come after the pants and
  // hang over them. Dresses take the second path too, where `lower` draws nothing because they
  // have no companion.
  const isTucked = garment.cut !== 'dress' && (garment.cut !== 'top' || garment.fit === 'slim');
  const upperPart = () => {
    if (!upper) return;
    for (const arm of arms) drawSleeve(drawing, upper.drawing, upper.colour, arm);
    drawBodice(drawing, upper.drawing, upper.colour, { isBack, tuckedAt: isTucked ? 304 : 0 });
  };
  if (isBare) drawSwim(drawing, garment, colour, { isBack });
  else if (isTucked) {
    upperPart();
    lower();
  } else {
    lower();
    upperPart();
  }
  if (garment.cut === 'jacket') {
    for (const arm of arms)
      drawSleeve(drawing, { ...garment, sleeve: garment.sleeve ?? 'long' }, colour, arm, 2);
    drawJacket(drawing, garment, colour, { isBack });
  }
  // The head has to follow the clothes so that it lies over necklines and collars, and the scarf
  // has to follow the head to wrap around the front of the neck.
  drawHead(drawing, model, isBack);
  if (garment.cut === 'scarf') drawWornScarf(drawing, garment, colour);
}

export function drawHollow(drawing: Drawing, garment: GarmentDrawing, colour: string) {
  const arms = [mirrorJoints(ARMS.relaxed), ARMS.relaxed];
  switch (garment.cut) {
    case 'pants':
      return drawPants(drawing, garment, colour);
    case 'skirt':
      return drawSkirt(drawing, garment, colour);
    case 'swimsuit':
    case 'bikini':
      return drawSwim(drawing, garment, colour);
    case 'scarf':
      return drawWornScarf(drawing, garment, colour);
    case 'jacket':
      drawInside(drawing, { ...garment, neck: 'v' }, colour, true);
      // A darker slim top fills the jacket unless one of these four details is present. A jacket
      // without details gets it as well, since `!undefined` is true.
      if (
        !garment.details?.some(
          (detail) =>
            detail === 'zip' ||
            detail === 'quilted' ||
            detail === 'doubleBreasted' ||
            detail === 'tie',
        )
      ) {
        drawBodice(
          drawing,
          { cut: 'top', neck: 'crew', surface: 'matte', fit: 'slim', hem: garment.hem },
          blend(colour, '#120c12', 0.42),
        );
      }
      drawCollarBehind(drawing, garment, colour);
      for (const arm of arms)
        drawSleeve(drawing, { ...garment, sleeve: garment.sleeve ?? 'long' }, colour, arm, 2);
      return drawJacket(drawing, garment, colour);
    default:
      drawInside(drawing, garment, colour, true);
      for (const arm of arms) drawSleeve(drawing, garment, colour, arm);
      return drawBodice(drawing, garment, colour, { isHollow: true });
  }
}

function drawWornScarf(drawing: Drawing, garment: GarmentDrawing, colour: string) {
  drawing.cloth(
    [
      [14, 140], [34, 150], [40, 200], [44, 300], [42, 352, 'corner'], [14, 356, 'corner'],
      [12, 280], [8, 190],
    ],
    colour,
    garment,
    [
      { points: [[26, 160], [28, 250], [28, 350]], width: 6 },
      { points: [[18, 180], [20, 260], [20, 350]], width: 5, isLight: true },
    ],
  );
  // The loop is drawn after the hanging end to hide the upper edge of that end, which starts at y
  // 140 to 150 inside the loop's range of 112 to 172.
  drawing.cloth(
    [[-30, 112], [0, 124], [30, 112], [42, 132], [36, 156], [0, 172], [-36, 156], [-42, 132]],
    colour,
    garment,
    [
      { points: [[-36, 128], [0, 146], [36, 126]], width: 5 },
      { points: [[-34, 144], [0, 160], [34, 142]], width: 4 },
      { points: [[-30, 122], [0, 136], [30, 120]], width: 5, isLight: true },
    ],
    { depth: 1.2 },
  );
  // Nine threads, from x 15 to 39, stay within the width of the hanging end. They start at 352,
  // slightly inside the cloth, so that no gap shows.
  for (let x = 15; x < 42; x += 3)
    drawing.add(
      `<path d="${drawing.line(
        [[x, 352], [x + 0.6, 368]],
        false,
      )}" stroke="${blend(colour, '#120c12', 0.15)}" stroke-width="1.2"/>`,
    );
}
