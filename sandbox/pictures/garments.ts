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

/** Cut, fabric and details of a garment. Its colour and the model are set separately. */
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
  /** Vertical position of the hem. 300 is the waist, 390 the hip, 560 above the knee, 690 the calf, 790 the ankle. */
  hem?: number;
  /** Distance between the body and the hem, on each side. */
  flare?: number;
  leg?: 'skinny' | 'straight' | 'wide' | 'flared' | 'barrel';
  details?: readonly Detail[];
};
