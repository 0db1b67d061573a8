/*
 * Holds product texts: captions, size chart labels and a review form error.
 */
import { rows } from '../rows';

/**
 * The singular and plural colour captions are separate keys and contain no number, so the code
 * showing them has to choose: "more color" for one, "more colors" for several.
 */
export const product = rows({
  shopSimilar: { en: 'SHOP SIMILAR', fr: 'STYLES SIMILAIRES' },
  sizeChart: { en: 'Size Charts', fr: 'Guide des tailles' },
  moreColorOptionsCaptionPLP: { en: 'more color', fr: 'autre couleur' },
  moreColorOptionsCaptionPLPPlurial: { en: 'more colors', fr: 'autres couleurs' },
  bazaarvoice: {
    submitForm: {
      errors: {
        termsAndConditions: {
          en: 'You must agree to the terms and conditions.',
          fr: "Vous devez accepter les conditions d'utilisation.",
          frTovrin: "Tu dois accepter les conditions d'utilisation.",
        },
      },
    },
  },
});
