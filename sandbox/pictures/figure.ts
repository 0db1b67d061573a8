import { type Drawing, softLine } from './drawing';
import { along, blend, type Joint, mirrored, type Point, tube } from './geometry';

type Model = {
  skin: string;
  hair: string;
  hairdo: 'long' | 'bob' | 'bun' | 'curls' | 'short';
  lips: string;
};

/** The models who wear the clothes. All colours of a style are worn by the same model. */
export const MODELS: readonly Model[] = [
  { skin: '#e8bfa2', hair: '#5b3a29', hairdo: 'long', lips: '#c4706a' },
  { skin: '#8a5a40', hair: '#1d1514', hairdo: 'curls', lips: '#7d3b3a' },
  { skin: '#f0cdb4', hair: '#b98a54', hairdo: 'bob', lips: '#cf7f78' },
  { skin: '#c99270', hair: '#251a18', hairdo: 'bun', lips: '#a95a52' },
  { skin: '#5f3d2d', hair: '#14100f', hairdo: 'short', lips: '#5e2b2b' },
  { skin: '#f2d2bd', hair: '#8f3f22', hairdo: 'long', lips: '#cf766c' },
  { skin: '#ecc9b1', hair: '#bdb7b0', hairdo: 'bob', lips: '#b9646a' },
  { skin: '#a87250', hair: '#2b1b17', hairdo: 'long', lips: '#94483f' },
];

/** Half the width of the body at different heights. */
const BODY: readonly (readonly [y: number, half: number])[] = [
  [140, 64], [160, 63], [185, 54], [205, 53], [222, 55], [255, 47], [298, 40], [340, 49],
  [388, 58], [420, 59], [480, 58], [560, 56], [620, 55], [680, 58], [760, 53], [840, 51],
];

export function bodyHalf(y: number): number {
  const next = BODY.findIndex(([height]) => height >= y);
  if (next <= 0) return BODY[next === 0 ? 0 : BODY.length - 1]![1];
  const [[y1, a], [y2, b]] = [BODY[next - 1]!, BODY[next]!];
  const t = (y - y1) / (y2 - y1);
  return a + (b - a) * t * t * (3 - 2 * t);
}

export const shoulderY = (x: number) => 126 + Math.max(Math.abs(x) - 18, 0) * 0.4;

export type Arm = 'relaxed' | 'hip' | 'behind' | 'pocket';

export const ARMS: Record<Arm, readonly Joint[]> = {
  relaxed: [[55, 158, 14], [67, 215, 13.5], [75, 285, 10.5], [80, 335, 10], [79, 385, 6.5]],
  hip: [[55, 158, 14], [78, 212, 13.5], [105, 272, 10.5], [88, 318, 10], [63, 352, 7]],
  behind: [[55, 158, 14], [71, 212, 13.5], [83, 278, 10.5], [66, 322, 10], [38, 352, 7]],
  pocket: [[55, 158, 14], [74, 214, 13.5], [92, 284, 10.5], [84, 332, 10], [68, 376, 7]],
};

/** Joints of the legs. The leg named `right` carries the weight. */
export const LEGS: Record<'right' | 'left', readonly Joint[]> = {
  right: [
    [28, 366, 27], [29, 400, 29], [30, 470, 27], [26, 560, 22], [23, 618, 17], [21, 680, 18],
    [16, 760, 11], [14, 822, 8],
  ],
  left: [
    [-28, 366, 27], [-29, 400, 29], [-31, 470, 27], [-34, 560, 22], [-36, 618, 17], [-39, 680, 18],
    [-41, 760, 11], [-42, 818, 8],
  ],
};

export const mirrorJoints = (joints: readonly Joint[]): Joint[] =>
  joints.map(([x, y, r]) => [-x, y, r]);

/** Returns a relaxed pose: the hips move to one side, and the hips and shoulders tilt in opposite directions. */
export function stance(turn: 1 | -1): (x: number, y: number) => readonly [number, number] {
  const bell = (y: number, middle: number, width: number) =>
    Math.exp(-(((y - middle) / width) ** 2));
  return (x, y) => [
    turn * (x * (1 + 0.1 * Math.min(Math.max((y - 110) / 50, 0), 1)) + 9 * bell(y, 395, 150)),
    y + x * 0.05 * bell(y, 150, 70) - x * 0.06 * bell(y, 392, 80),
  ];
}

/** Draws a part of the body in a flat colour, so that no seams are visible. Shading is added later. */
const skinPart = (drawing: Drawing, outline: readonly Point[], skin: string) =>
  drawing.add(`<path d="${drawing.line(outline)}" fill="${skin}"/>`);

/** Makes a limb look round, with light along the middle and shadows on both sides. */
function shadeLimb(drawing: Drawing, joints: readonly Joint[], skin: string, from: number) {
  const path = drawing.line(tube(joints, 0, 1, () => 0, 12));
  const clip = drawing.define((id) => `<clipPath id="${id}"><path d="${path}"/></clipPath>`);
  const shade = blend(skin, '#4a1d14', 0.55);
  const edge = (side: number): Point[] =>
    [0, 0.25, 0.5, 0.75, 1].map((step) => {
      const [x, y, radius] = along(joints, from + (1 - from) * step);
      return [x + radius * side, y];
    });
  const line = (side: number, width: number, colour: string, opacity: number) =>
    softLine(drawing.line(edge(side), false), width, colour, opacity, 2.4);
  drawing.add(
    `<g clip-path="url(#${clip})">${line(0.95, 8, shade, 0.5)}${line(-1, 3.4, shade, 0.3)}${line(-0.25, 5, '#fff0e0', 0.2)}</g>`,
  );
}

export function drawLegs(
  drawing: Drawing,
  { skin }: Model,
  shoe: string,
  kind: 'heel' | 'flat' | 'bare',
) {
  for (const side of ['left', 'right'] as const) {
    const joints = LEGS[side];
    skinPart(
      drawing,
      tube(joints, 0, 1, () => 0, 14),
      skin,
    );
    shadeLimb(drawing, joints, skin, 0.1);
    const [x, y] = joints[joints.length - 1]!;
    const out = side === 'left' ? -1 : 1;
    const foot: Point[] = [
      [x - 7.5 * out, y - 6], [x - 9 * out, y + 14], [x - 7 * out, y + 34], [x + 3 * out, y + 43],
      [x + 13 * out, y + 36], [x + 12 * out, y + 16], [x + 8 * out, y - 6],
    ];
    skinPart(drawing, foot, skin);
    if (kind === 'bare') continue;
    const upper: Point[] =
      kind === 'heel'
        ? [
            [x - 9.5 * out, y + 22], [x - 8 * out, y + 36], [x + 3 * out, y + 47],
            [x + 14.5 * out, y + 38], [x + 13.5 * out, y + 22], [x + 3 * out, y + 29],
          ]
        : [
            [x - 10 * out, y + 4, 'corner'], [x - 11 * out, y + 30], [x - 6 * out, y + 45],
            [x + 5 * out, y + 48], [x + 16 * out, y + 42], [x + 15 * out, y + 22],
            [x + 10 * out, y + 4, 'corner'],
          ];
    drawing.cloth(upper, shoe, { surface: 'leather' }, [], { depth: 0.6 });
  }
}

export function drawBody(drawing: Drawing, { skin }: Model, isBack: boolean) {
  skinPart(
    drawing,
    mirrored([
      [16, 96, 'corner'], [16.5, 118], [24, 131], [50, 141], [63, 155], [58, 180], [53, 205],
      [54, 224], [47, 256], [40, 298], [49, 340], [57, 385], [56, 425, 'corner'],
    ]),
    skin,
  );
  const shade = blend(skin, '#5a2418', 0.5);
  const line = (points: readonly Point[], width: number, opacity: number) =>
    drawing.add(softLine(drawing.line(points, false), width, shade, opacity, 1.6));
  if (isBack) {
    line(
      [[0, 150], [1, 220], [0, 290]],
      3,
      0.35,
    );
    for (const out of [1, -1])
      line(
        [[out * 20, 175], [out * 26, 192], [out * 20, 212]],
        3,
        0.3,
      );
    return;
  }
  // Collar bones and throat, then the shadow of the chin.
  for (const out of [1, -1])
    line(
      [[out * 6, 142], [out * 24, 138], [out * 46, 143]],
      2.6,
      0.4,
    );
  line(
    [[-3, 137], [0, 143], [3, 137]],
    2.6,
    0.4,
  );
  const neck = drawing.define(
    (id) =>
      `<clipPath id="${id}"><path d="${drawing.line([
        [-16, 96], [-16.5, 118], [-22, 132], [22, 132], [16.5, 118], [16, 96],
      ])}"/></clipPath>`,
  );
  drawing.add(`<g clip-path="url(#${neck})">`);
  drawing.shade(
    drawing.line([[-20, 92], [0, 104], [20, 92], [20, 113], [3, 124], [-20, 112]]),
    shade,
    0.62,
    2.6,
  );
  drawing.add('</g>');
}

export function drawArm(
  drawing: Drawing,
  { skin }: Model,
  joints: readonly Joint[],
  withHand: boolean,
) {
  skinPart(
    drawing,
    tube([[joints[0]![0] * 0.85, 153, 10], ...joints], 0, 1, () => 0, 14),
    skin,
  );
  shadeLimb(drawing, joints, skin, 0.3);
  if (withHand) drawHand(drawing, { skin }, joints);
}

function drawHand(
  drawing: Drawing,
  { skin }: Pick<Model, 'skin'>,
  joints: readonly Joint[],
) {
  const [x, y] = joints[joints.length - 1]!;
  const out = Math.sign(x) || 1;
  const hand: Point[] = [
    [x - 5.5 * out, y - 5], [x - 9 * out, y + 14], [x - 9.5 * out, y + 30], [x - 5 * out, y + 47],
    [x - 0.5 * out, y + 50], [x + 4.5 * out, y + 42], [x + 8 * out, y + 24],
    [x + 7.5 * out, y + 10], [x + 6 * out, y - 5],
  ];
  skinPart(drawing, hand, skin);
  const shade = blend(skin, '#5a2418', 0.55);
  drawing.add(
    `<path fill="none" stroke="${shade}" stroke-width="0.8" opacity="0.55" stroke-linecap="round" d="${drawing.line(
      [[x - 5 * out, y + 28], [x - 3.6 * out, y + 46]],
      false,
    )}${drawing.line(
      [[x - 1 * out, y + 27], [x - 0.2 * out, y + 47]],
      false,
    )}${drawing.line(
      [[x + 3 * out, y + 25], [x + 3 * out, y + 41]],
      false,
    )}${drawing.line(
      [[x - 8.6 * out, y + 10], [x - 5 * out, y + 22]],
      false,
    )}"/>`,
  );
}

const HAIR_BACK: Record<Model['hairdo'], readonly Point[]> = {
  long: [
    [0, -6], [31, 4], [43, 40], [45, 86], [52, 124], [50, 160], [30, 176], [0, 172], [-30, 176],
    [-50, 160], [-52, 124], [-45, 86], [-43, 40], [-31, 4],
  ],
  bob: mirrored([[0, -6], [32, 4], [44, 40], [45, 80], [39, 108], [16, 112], [0, 108]]),
  bun: mirrored([[0, -4], [26, 4], [37, 34], [34, 62], [20, 86], [0, 88]]),
  curls: mirrored([
    [0, -18], [34, -8], [54, 24], [60, 62], [57, 100], [46, 126], [24, 124], [0, 118],
  ]),
  short: mirrored([[0, -6], [26, 2], [36, 30], [34, 56], [20, 74], [0, 78]]),
};

export function drawHairBehind(drawing: Drawing, { hair, hairdo }: Model) {
  drawing.cloth(HAIR_BACK[hairdo], hair, { surface: 'satin' }, strands(hairdo), { edge: false });
}

function strands(hairdo: Model['hairdo']) {
  if (hairdo === 'curls') {
    return [...Array(14)].map((_, index) => {
      const [x, y] = [Math.cos(index * 2.4) * 44, 60 + Math.sin(index * 2.4) * 56];
      return {
        points: [[x - 6, y], [x, y - 6], [x + 6, y], [x, y + 6]] as Point[],
        width: 2.4,
        isLight: index % 2 === 0,
      };
    });
  }
  const length = hairdo === 'long' ? 170 : hairdo === 'bob' ? 104 : 70;
  return [-40, -33, -26, 26, 33, 40].map((x, index) => ({
    points: [[x * 0.6, 10], [x, 60], [x * 1.08, length * 0.7], [x * 0.9, length]] as Point[],
    width: 3,
    isLight: index % 2 === 1,
  }));
}

export function drawHead(drawing: Drawing, model: Model, isBack: boolean) {
  const { skin, hair, hairdo, lips } = model;
  if (isBack) {
    skinPart(
      drawing,
      mirrored([[0, 0], [25, 8], [33, 40], [28, 76], [17, 98], [0, 104]]),
      skin,
    );
    drawHairBehind(drawing, model);
    if (hairdo === 'bun') {
      drawing.cloth(
        mirrored([[0, -2], [15, 8], [17, 26], [0, 38]]),
        hair,
        { surface: 'satin' },
        strands('short'),
      );
    }
    return;
  }
  skinPart(
    drawing,
    mirrored([[0, 0], [25, 8], [33.5, 40], [31, 66], [23, 87], [11, 100], [0, 103]]),
    skin,
  );
  const shade = blend(skin, '#5a2418', 0.55);
  drawing.add(
    `<g fill="none" stroke="${shade}" stroke-linecap="round"><path stroke-width="1.4" opacity="0.6" d="${drawing.line(
      [[-6, 66], [-3, 68.5], [0, 68], [3, 68.5], [6, 66]],
      false,
    )}"/></g>`,
  );
  drawing.shade(
    drawing.line([[-7, 92], [0, 90.5], [7, 92], [0, 93.5]]),
    shade,
    0.5,
    1.4,
  );
  drawing.shade(
    drawing.line([[18, 58], [27, 52], [24, 74]]),
    lips,
    0.28,
    3.2,
  );
  drawing.shade(
    drawing.line([[-18, 58], [-27, 52], [-24, 74]]),
    lips,
    0.28,
    3.2,
  );
  drawing.add(
    `<path fill="${blend(lips, '#3a0d12', 0.18)}" d="${drawing.line([
      [-11.5, 80, 'corner'], [-3.4, 76], [0, 77.6], [3.4, 76], [11.5, 80, 'corner'], [0, 81.6],
    ])}"/>` +
      `<path fill="${lips}" d="${drawing.line([
        [-11.5, 80, 'corner'], [0, 81.4], [11.5, 80, 'corner'], [5.6, 85.6], [0, 86.6],
        [-5.6, 85.6],
      ])}"/>` +
      `<path fill="none" stroke="#ffffff" stroke-width="1.3" stroke-linecap="round" opacity="0.34" d="${drawing.line(
        [[-4, 84], [0, 84.6], [4, 84]],
        false,
      )}"/>`,
  );
  // Strands of hair beside the face.
  const lock = (out: 1 | -1): Point[] =>
    hairdo === 'long'
      ? [
          [out * 22, -2], [out * 39, 22], [out * 44, 70], [out * 51, 110], [out * 49, 138],
          [out * 39, 136], [out * 34, 108], [out * 29.5, 66], [out * 27, 34],
        ]
      : hairdo === 'bob'
        ? [
            [out * 22, -2], [out * 38, 20], [out * 44, 60], [out * 40, 104], [out * 28, 110],
            [out * 29, 80], [out * 31, 52], [out * 27, 28],
          ]
        : [
            [out * 20, 0], [out * 35, 20], [out * 37, 46], [out * 33.5, 56], [out * 31, 40],
            [out * 27, 26],
          ];
  for (const out of [1, -1] as const) {
    drawing.cloth(
      lock(out),
      hair,
      { surface: 'satin' },
      [
        {
          points: [[out * 33, 24], [out * 37, 70], [out * 44, 112], [out * 43, 140]],
          width: 2.6,
          isLight: true,
        },
        { points: [[out * 38, 40], [out * 41, 84], [out * 48, 124]], width: 2, strength: 0.7 },
      ],
      { edge: false, depth: 0.7 },
    );
  }
  const isClose = hairdo === 'bun' || hairdo === 'short';
  // The top of the hair.
  drawing.cloth(
    hairdo === 'bob'
      ? [
          [-35, 44], [-36, 16], [-22, -3], [0, -8], [22, -3], [36, 16], [35, 44], [28, 36],
          [12, 33], [-8, 33], [-26, 37],
        ]
      : [
          [-35, 42], [-36, 16], [-22, -3], [0, -8], [22, -3], [36, 16], [35, 42], [29, 30],
          [20, 19], [-5, 6, 'corner'], [-19, 16], [-29, 31],
        ],
    hair,
    { surface: 'satin' },
    [
      { points: [[-30, 26], [-22, 6], [-4, 0]], width: 2.6, isLight: true },
      { points: [[30, 26], [22, 6], [2, 0]], width: 2.2, strength: 0.8 },
    ],
    { edge: false, depth: 0.7 },
  );
  if (hairdo === 'bun')
    drawing.cloth(
      mirrored([[0, -30], [13, -22], [14, -10], [0, -4]]),
      hair,
      { surface: 'satin' },
      [],
      { edge: false, depth: 0.6 },
    );
  const lash = blend(hair, '#1a1012', 0.55);
  for (const out of [-1, 1]) {
    drawing.add(
      `<g fill="none" stroke="${lash}" stroke-linecap="round"><path stroke-width="1.5" d="${drawing.line(
        [[out * 8, 50], [out * 13.5, 53], [out * 20, 49.6]],
        false,
      )}"/><path stroke-width="1.7" opacity="0.6" d="${drawing.line(
        [[out * 7.5, 41.6], [out * 14, 38.6], [out * 21, 41]],
        false,
      )}"/></g>`,
    );
  }
  if (isClose) {
    drawing.add(`<circle cx="${drawing.at(30, 72)[0]}" cy="73" r="1.9" fill="#d8b46a"/>`);
  }
}
