import type { Fabric } from './drawing';

export type Neck =
  | 'crew'
  | 'scoop'
  | 'v'
  | 'deepV'
  | 'square'
  | 'boat'
  | 'turtle'
  | 'mock'
  | 'shirt'
  | 'straps'
  | 'halter'
  | 'sweetheart';

export type Sleeve = 'none' | 'cap' | 'short' | 'elbow' | 'long' | 'puff' | 'balloon' | 'bell';

export type Detail =
  | 'belt'
  | 'buttons'
  | 'doubleBreasted'
  | 'pockets'
  | 'patchPockets'
  | 'wrap'
  | 'tiers'
  | 'pleats'
  | 'slit'
  | 'ruffle'
  | 'hood'
  | 'zip'
  | 'cuffs'
  | 'graphic'
  | 'rips'
  | 'tie'
  | 'quilted';

/** What makes a garment look like itself; colour and model come from elsewhere. */
export type GarmentDrawing = Fabric & {
  cut:
    | 'top'
    | 'dress'
    | 'skirt'
    | 'pants'
    | 'jacket'
    | 'swimsuit'
    | 'bikini'
    | 'tote'
    | 'crossbody'
    | 'clutch'
    | 'scarf'
    | 'giftcard';
  neck?: Neck;
  sleeve?: Sleeve;
  fit?: 'slim' | 'regular' | 'loose' | 'oversized';
  /** Height of the hem: 300 waist, 390 hip, 560 above the knee, 690 calf, 790 ankle. */
  hem?: number;
  /** How far the hem of a skirt stands away from the legs. */
  flare?: number;
  leg?: 'skinny' | 'straight' | 'wide' | 'flared' | 'barrel';
  details?: readonly Detail[];
};
