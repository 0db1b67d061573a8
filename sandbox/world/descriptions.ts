import type { Detail, Neck, Sleeve } from '../pictures/garments';
import type { StyleRow } from './catalogue';
import type { Brand, Material, Text } from './types';

const text = (en: string, fr: string): Text => ({ en, fr });

const NECKS: Partial<Record<Neck, Text>> = {
  crew: text('Crew neckline', 'Encolure ronde'),
  scoop: text('Scoop neckline', 'Encolure dégagée'),
  v: text('V-neckline', 'Encolure en V'),
  square: text('Square neckline', 'Encolure carrée'),
  boat: text('Boat neckline', 'Encolure bateau'),
  turtle: text('Turtleneck', 'Col roulé'),
  mock: text('Mock neck', 'Col montant'),
  shirt: text('Shirt collar', 'Col chemise'),
  straps: text('Adjustable straps', 'Bretelles ajustables'),
  halter: text('Halter neckline', 'Dos nu à nouer'),
  sweetheart: text('Sweetheart neckline', 'Encolure cœur'),
};

const SLEEVES: Partial<Record<Sleeve, Text>> = {
  cap: text('Cap sleeves', 'Mancherons'),
  short: text('Short sleeves', 'Manches courtes'),
  elbow: text('Elbow-length sleeves', 'Manches aux coudes'),
  long: text('Long sleeves', 'Manches longues'),
  puff: text('Puff sleeves', 'Manches bouffantes'),
  balloon: text('Balloon sleeves', 'Manches ballon'),
  bell: text('Bell sleeves', 'Manches cloche'),
};

const FITS = {
  slim: text('Close to the body', 'Près du corps'),
  regular: text('Regular fit', 'Coupe régulière'),
  loose: text('Relaxed fit', 'Coupe décontractée'),
  oversized: text('Oversized fit', 'Coupe surdimensionnée'),
};

const LEGS = {
  skinny: text('Slim leg', 'Jambe étroite'),
  straight: text('Straight leg', 'Jambe droite'),
  wide: text('Wide leg', 'Jambe large'),
  flared: text('Flared leg', 'Jambe évasée'),
  barrel: text('Rounded leg, cinched hem', 'Jambe arrondie, ourlet resserré'),
};

const DETAILS: Partial<Record<Detail, Text>> = {
  belt: text('Removable belt', 'Ceinture amovible'),
  tie: text('Self-tie waist', 'Taille à nouer'),
  buttons: text('Button front', 'Boutonnage devant'),
  doubleBreasted: text('Double-breasted closure', 'Fermeture croisée'),
  pockets: text('Two pockets', 'Deux poches'),
  patchPockets: text('Chest pocket', 'Poche poitrine'),
  slit: text('Slit at the hem', 'Fente à l’ourlet'),
  zip: text('Zip closure', 'Fermeture éclair'),
  hood: text('Drawstring hood', 'Capuchon à cordon'),
  pleats: text('Permanent pleats', 'Plis permanents'),
  quilted: text('Quilted, recycled fill', 'Matelassage, isolant recyclé'),
};

export const MATERIALS: Record<Material, { name: Text; made: Text; care: Text }> = {
  cotton: {
    name: text('Cotton', 'Coton'),
    made: text('100% cotton', '100 % coton'),
    care: text('Machine wash cold, tumble dry low', 'Laver à la machine à l’eau froide, sécher à basse température'),
  },
  linen: {
    name: text('Linen', 'Lin'),
    made: text('100% European linen', '100 % lin européen'),
    care: text('Machine wash cold, hang to dry', 'Laver à la machine à l’eau froide, suspendre pour sécher'),
  },
  wool: {
    name: text('Wool', 'Laine'),
    made: text('80% wool, 20% recycled polyamide', '80 % laine, 20 % polyamide recyclé'),
    care: text('Hand wash or dry clean', 'Laver à la main ou nettoyer à sec'),
  },
  cashmere: {
    name: text('Cashmere', 'Cachemire'),
    made: text('100% two-ply cashmere', '100 % cachemire deux fils'),
    care: text('Hand wash cold, dry flat', 'Laver à la main à l’eau froide, sécher à plat'),
  },
  silk: {
    name: text('Silk', 'Soie'),
    made: text('70% silk, 30% viscose', '70 % soie, 30 % viscose'),
    care: text('Dry clean', 'Nettoyer à sec'),
  },
  viscose: {
    name: text('Viscose', 'Viscose'),
    made: text('95% viscose, 5% elastane', '95 % viscose, 5 % élasthanne'),
    care: text('Machine wash cold, hang to dry', 'Laver à la machine à l’eau froide, suspendre pour sécher'),
  },
  denim: {
    name: text('Denim', 'Denim'),
    made: text('99% cotton, 1% elastane', '99 % coton, 1 % élasthanne'),
    care: text('Wash inside out with like colours', 'Laver à l’envers avec des couleurs semblables'),
  },
  leather: {
    name: text('Leather', 'Cuir'),
    made: text('Full-grain leather, cotton lining', 'Cuir pleine fleur, doublure de coton'),
    care: text('Wipe with a soft dry cloth', 'Essuyer avec un chiffon doux et sec'),
  },
  jersey: {
    name: text('Jersey', 'Jersey'),
    made: text('60% cotton, 40% modal', '60 % coton, 40 % modal'),
    care: text('Machine wash cold, tumble dry low', 'Laver à la machine à l’eau froide, sécher à basse température'),
  },
  recycled: {
    name: text('Recycled fibres', 'Fibres recyclées'),
    made: text('At least 70% recycled fibres', 'Au moins 70 % de fibres recyclées'),
    care: text('Machine wash cold, hang to dry', 'Laver à la machine à l’eau froide, suspendre pour sécher'),
  },
};

/** Builds a product description from the text of the style table and facts derived from the garment. */
export function describeGarment(row: StyleRow, brand: Brand): Text {
  const { drawing, material } = row;
  const hasShoulders = ['top', 'dress'].includes(drawing.cut);
  const facts = [
    drawing.fit && FITS[drawing.fit],
    drawing.neck && NECKS[drawing.neck],
    hasShoulders && drawing.sleeve && SLEEVES[drawing.sleeve],
    drawing.cut === 'pants' && LEGS[drawing.leg ?? 'straight'],
    ...(drawing.details ?? []).map((detail) => DETAILS[detail]),
    row.lengths && text('Three lengths: short, regular, long', 'Trois longueurs : courte, régulière, longue'),
    MATERIALS[material].made,
    MATERIALS[material].care,
    row.sizes !== 'one' &&
      row.kind !== 'bag' &&
      (brand === 'kestrine'
        ? text('The model is 5’9” and wears a size S', 'La mannequin mesure 1,75 m et porte la taille P')
        : text('Model is 5’8”, wearing an S', 'La mannequin mesure 1,73 m et porte du P')),
  ].filter((fact): fact is Text => Boolean(fact));
  const write = (language: 'en' | 'fr', lead: string) =>
    `<p>${lead}</p><ul>${facts.map((fact) => `<li>${fact[language]}</li>`).join('')}</ul>`;
  return { en: write('en', row.text[0]), fr: write('fr', row.text[1]) };
}
