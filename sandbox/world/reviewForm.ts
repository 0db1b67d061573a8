import { sizeName } from '../services/productSearch';
import { HEIGHTS, WEIGHTS } from './reviewTexts';
import type { Language, Style, Text } from './types';

type Option = { Label: string; Value: string; Selected: boolean };

export type ReviewField = {
  Id: string;
  Type: string;
  Label: string;
  Required: boolean;
  RequiredLabel?: string;
  MinLength?: number;
  MaxLength?: number;
  minValue?: number;
  maxValue?: number;
  Default?: unknown;
  Message?: string;
  Hidden?: boolean;
  Options?: Option[];
  defaultIndex?: number;
  incrementValueApp?: number;
  steps?: number;
  OptionDisplay?: Record<string, boolean>;
};

type Entry = { Type: string; Id: string; _id: string; Label?: string; Fields?: unknown[]; data?: ReviewField };

const PHOTO_SLOTS = 6;

/** Creates the review form of a style: the entries in display order, and the fields by id. */
export function createReviewForm(style: Style, language: Language) {
  const say = (en: string, fr: string, frTovrin = fr) =>
    ({ en, fr: style.brand === 'tovrin' ? frTovrin : fr })[language];
  const fields: Record<string, ReviewField> = {};

  const field = (Type: string, Id: string, Label: Text, more: Partial<ReviewField> = {}): Entry => {
    const data = { Id, Type, Label: Label[language], Required: false, Default: Type === 'BooleanInput' ? false : '' };
    fields[Id] = { ...data, ...more };
    return { Type, Id, _id: Id, data: fields[Id] };
  };
  const container = (Type: 'Section' | 'Group', Id: string, Label: string | undefined, ...Fields: Entry[]): Entry => ({
    Type,
    Id,
    _id: Id,
    Label,
    Fields,
  });
  // The first option is empty and means "no selection".
  const choices = (values: readonly string[], name = (value: string) => value) => ({
    Options: ['', ...values].map((Value) => ({ Value, Label: Value && name(Value), Selected: !Value })),
  });

  const isWorn = !['bag', 'scarf', 'giftcard'].includes(style.kind);
  const sizes = [...new Set(style.colours.flatMap(({ variants }) => variants.map(({ size }) => size)))];
  const fit = [
    say('Runs small', 'Fait petit'),
    '',
    say('True to size', 'Parfait'),
    '',
    say('Runs large', 'Fait grand'),
  ];

  const formFields: Entry[] = [
    container(
      'Section',
      'stars',
      say('Overall rating', 'Note globale'),
      field(
        'RatingInput',
        'rating',
        { en: 'Overall rating', fr: 'Note globale' },
        {
          Required: true,
          RequiredLabel: say(
            'Please choose a number of stars.',
            'Choisissez un nombre d’étoiles.',
            'Choisis un nombre d’étoiles.',
          ),
          Default: null,
        },
      ),
    ),
    container(
      'Section',
      'words',
      say('Your review', 'Votre évaluation', 'Ton évaluation'),
      field(
        'TextInput',
        'title',
        { en: 'Review title', fr: 'Titre de l’évaluation' },
        { Required: true, MaxLength: 50 },
      ),
      field(
        'TextAreaInput',
        'reviewtext',
        { en: 'Review', fr: 'Évaluation' },
        {
          Required: true,
          MinLength: 50,
          MaxLength: 2000,
          Message: say('At least 50 characters.', 'Au moins 50 caractères.'),
        },
      ),
    ),
    ...(isWorn
      ? [
          container(
            'Section',
            'fit',
            say('How does it fit?', 'Comment est la taille?'),
            field(
              'SliderInput',
              'rating_Fit',
              { en: 'Fit', fr: 'Taille' },
              {
                minValue: 0,
                maxValue: 4,
                defaultIndex: 2,
                incrementValueApp: 1,
                steps: 1,
                Default: undefined,
                Options: fit.map((Label, index) => ({ Label, Value: String(index + 1), Selected: index === 2 })),
                OptionDisplay: Object.fromEntries(fit.map((label, index) => [`option${index + 1}`, label !== ''])),
              },
            ),
            field(
              'SelectInput',
              'contextdatavalue_SizeOrdered',
              { en: 'Size ordered', fr: 'Taille commandée' },
              choices(sizes, (size) => sizeName(size, language)),
            ),
            container(
              'Group',
              'body',
              undefined,
              field('SelectInput', 'contextdatavalue_Height', { en: 'Height', fr: 'Grandeur' }, choices(HEIGHTS)),
              field('SelectInput', 'contextdatavalue_Weight', { en: 'Weight', fr: 'Poids' }, choices(WEIGHTS)),
            ),
          ),
        ]
      : []),
    container(
      'Section',
      'quality',
      say('Quality of product', 'Qualité du produit'),
      field('RatingInput', 'rating_Quality', { en: 'Quality', fr: 'Qualité' }, { Default: null }),
    ),
    container(
      'Section',
      'author',
      say('About you', 'À propos de vous', 'À propos de toi'),
      field(
        'TextInput',
        'usernickname',
        { en: 'Nickname', fr: 'Pseudonyme' },
        {
          Required: true,
          MinLength: 4,
          MaxLength: 25,
          Message: say('Shown with your review.', 'Affiché avec l’évaluation.'),
        },
      ),
      field(
        'TextInput',
        'useremail',
        { en: 'Email address', fr: 'Adresse courriel' },
        {
          Required: true,
          Message: say('Never shown to others.', 'Jamais montrée aux autres.'),
        },
      ),
    ),
    container('Section', 'pictures', say('Photos', 'Photos'), {
      Type: 'Photo',
      Id: 'photos',
      _id: 'photos',
      Fields: Array.from({ length: PHOTO_SLOTS }, (_, slot) => ({ urlField: `photourl_${slot + 1}` })),
    }),
    field(
      'BooleanInput',
      'agreedtotermsandconditions',
      { en: 'I agree to the terms and conditions', fr: 'J’accepte les conditions d’utilisation' },
      { Required: true },
    ),
    field('TextInput', 'campaignid', { en: '', fr: '' }, { Hidden: true, Default: 'mobile_app' }),
  ];
  for (let slot = 1; slot <= PHOTO_SLOTS; slot++) field('TextInput', `photourl_${slot}`, { en: '', fr: '' });
  return { formFields, fields };
}
