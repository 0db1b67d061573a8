/*
 * Composes wide and tall scenes from a cast. `drawScene` picks a view centred on x 0, paints the
 * backdrop, and then adds people, objects or a rail of clothes, each drawn on a separate sheet and
 * moved into place. Lists are walked from last to first for people and objects, so the first entry
 * ends up in front. Wide pictures keep one half free for text, and tall ones get a ground at the
 * bottom, painted last over the figures.
 */
import type { Scene } from '../world/pictureAddresses';
import { drawBackdrop, drawGround } from './backdrops';
import { Drawing, type View } from './drawing';
import { stance } from './figure';
import { drawKnitBorder } from './knitBorder';
import { drawHollow, drawPerson, isStillLife, type Subject, turnOf } from './productPicture';
import { type Cast, CASTS } from './sceneCasts';
import { drawStillLife } from './stillLife';

/** y coordinate of the floor. The tops of the people's heads are at 0. */
const FLOOR = 838;
/** y coordinate of the table on which objects stand. */
const TABLE = 172;

/** Share of the picture that is free for text: at the bottom of tall pictures, on the left of wide ones. */
const ROOM = { below: 0.39, beside: 0.5 };

type Stage = {
  drawing: Drawing;
  cast: Cast;
  isTall: boolean;
  /** Horizontal range for the people or objects. */
  left: number;
  middle: number;
  right: number;
  subject: (index: number) => Subject;
};

/**
 * One entry speaks for the whole cast, so objects and people can't be mixed in a list.
 */
const isOfThings = (cast: Cast) => isStillLife(cast.people[0]![0]);

function viewFor(aspect: number, isTall: boolean, cast: Cast): View {
  const frame = (y: number, height: number): View => ({
    x: (-height * aspect) / 2,
    y,
    width: height * aspect,
    height,
  });
  if (isOfThings(cast)) return isTall ? frame(-150, 560) : frame(-80, aspect > 3 ? 270 : 340);
  // Leave room at the top of tall pictures, where the app shows the search field.
  if (isTall) return frame(-172, 1230);
  // Pants need the full figure even in wide pictures; other garments are cropped to the upper part
  // below.
  if (cast.people[0]![0].cut === 'pants') return frame(-30, 905);
  return frame(-34, aspect > 1.6 ? 420 : 540);
}

export function drawScene(
  brand: 'kestrine' | 'tovrin',
  scene: Scene,
  aspect: number,
  cast: Cast | undefined = scene === 'knit-border' ? undefined : CASTS[brand][scene],
): Drawing {
  // A cast passed by the caller wins, even for "knit-border"; the border is drawn only when there
  // is none.
  if (!cast) return drawKnitBorder(brand, aspect);
  const isTall = aspect < 0.9;
  const view = viewFor(aspect, isTall, cast);
  const drawing = new Drawing(view, undefined, 's');
  // In wide pictures this is 0, the centre of the view. With aspect 2.5 and height 420 the view
  // runs from -525 to 525, so the people get 0 to 525 and `middle` is 262.5.
  const left = isTall ? view.x : view.width * (ROOM.beside - 0.5);
  const right = view.x + view.width;
  const stage: Stage = {
    drawing,
    cast,
    isTall,
    left,
    middle: (left + right) / 2,
    right,
    subject(index) {
      const [garment, colour] = cast.people[index]!;
      return { seed: `${brand} ${scene} ${index}`, brand, drawing: garment, colour };
    },
  };
  const isFlipped = cast.hasRoomAtRight && !isTall;
  // Mirroring around x 0 maps the view onto itself because it is centred there. The group must be
  // closed after all content has been added.
  if (isFlipped) drawing.add('<g transform="scale(-1 1)">');
  if (isOfThings(cast)) {
    drawBackdrop(drawing, cast, stage.middle, TABLE, 0.5);
    drawThings(stage);
  } else {
    drawBackdrop(drawing, cast, stage.middle, FLOOR, 1);
    if (cast.backdrop === 'rail') drawRail(stage);
    else drawPeople(stage);
  }
  if (isFlipped) drawing.add('</g>');
  if (isTall) drawGround(drawing, cast, ROOM.below);
  return drawing;
}

/** Creates a separate drawing for one person or object, which `place` adds to the scene. */
const sheet = (index: number, pose?: ReturnType<typeof stance>) =>
  new Drawing({ x: -300, y: -300, width: 600, height: 1200 }, pose, `s${index}x`);

/**
 * The size is applied before the shift, so content shrinks towards its own origin, not its centre.
 */
const place = ({ drawing }: Stage, content: Drawing, x: number, y: number, size = 1) =>
  drawing.add(`<g transform="translate(${x} ${y}) scale(${size})">${content.content()}</g>`);

function drawPeople(stage: Stage) {
  const { cast, isTall, left, right, subject } = stage;
  const step = 152;
  // Adding 0.6 admits a last person who is partly cut off. A range of 525 gives 3.45 + 0.6, so
  // four would fit and a cast of three is shown whole, at x 96, 248 and 400.
  const fitting = isTall ? 3 : Math.floor((right - left) / step + 0.6);
  for (let index = Math.min(fitting, cast.people.length) - 1; index >= 0; index--) {
    const one = subject(index);
    const inner = sheet(index, stance(turnOf(one.seed, 'worn')));
    inner.cast(4, 858, 130, 17, 0.4);
    drawPerson(inner, one, 'worn', cast.people[index]![2]);
    const x = isTall ? [0, -168, 168][index]! : left + 96 + index * step;
    place(stage, inner, x, index === 0 ? 0 : -14, index === 0 ? 1 : 0.985);
  }
}

function drawThings(stage: Stage) {
  const { cast, isTall, left, middle, right, subject } = stage;
  const step = Math.min(165, right - left - 130);
  const isGroup = isTall || cast.people.length === 1;
  for (let index = cast.people.length - 1; index >= 0; index--) {
    const inner = sheet(index);
    drawStillLife(subject(index), 'worn', undefined, inner);
    const size = index === 0 ? 1 : 0.74;
    const x = isGroup ? middle + [0, -112, 112][index]! : left + 78 + index * step;
    // The first term keeps a smaller object on the table: at size 0.74 the table line falls to
    // 127.28, and adding 44.72 restores 172. The 8 then sets it slightly further back.
    place(stage, inner, x, TABLE * (1 - size) - (index === 0 ? 0 : 8), size);
  }
}

function drawRail(stage: Stage) {
  const { drawing, cast, isTall, left, right, subject } = stage;
  const height = 76;
  // Only wide pictures show the post at the end of the rail.
  const post = isTall ? `M${left} ${height}` : `M${left} ${FLOOR}V${height}`;
  drawing.add(
    `<g fill="none" stroke="#b58f55" stroke-linecap="round" stroke-linejoin="round"><path d="${post}H${right + 10}" stroke-width="7"/><path d="M${left} ${height - 1.8}H${right}" stroke="#f0d9a8" stroke-width="1.6"/></g>`,
  );
  const step = 118;
  // Slots continue 60 past the edge, so the rail seems to go on outside the picture. From 0 to 525
  // this makes five slots.
  for (let slot = 0; left + slot * step < right + 60; slot++) {
    const inner = sheet(slot);
    const { drawing: garment, colour } = subject(slot % cast.people.length);
    inner.add(
      `<path d="M0 128C0 112 10 108 8 96C6 86-8 88-7 97M-56 150L0 126L56 150" fill="none" stroke="#8d6f45" stroke-width="4" stroke-linecap="round"/>`,
    );
    drawHollow(inner, garment, colour);
    place(stage, inner, left + (isTall ? 40 : 90) + slot * step, height - 92);
  }
}
