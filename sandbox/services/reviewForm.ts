import sharp from 'sharp';

import { addressOf, badRequest, Refusal, type SandboxService } from '../service';
import { languageOf } from '../world/basics';
import { addRecord } from '../world/records';
import { createReviewForm, type ReviewField } from '../world/reviewForm';
import type { Review } from '../world/reviews';
import type { Language } from '../world/types';
import { reviewedStyle } from './reviews';

type Query = Record<string, string | undefined>;
type Values = Record<string, unknown>;
type FieldError = { Code: string; Message: string };

const LOCALES = ['en_CA', 'en_US', 'fr_CA'];

const LARGEST_FILE = 10 * 1024 * 1024;
const SMALLEST_SIDE = 100;

/** Checks the brand, country and locale of a request. Returns the brand and the language. */
function checkOrigin({ brand, country, locale = '' }: Values) {
  if (brand !== 'kestrine' && brand !== 'tovrin') throw badRequest('"brand" is unknown.');
  if (!LOCALES.includes(String(locale)) || !String(locale).endsWith(String(country)))
    throw badRequest('No such locale.');
  return { brand, language: languageOf(String(locale)) };
}

/** Parses a multipart body and returns its parts by name. */
async function readForm(body: Buffer, type = ''): Promise<Map<string, string | Blob>> {
  try {
    const form = await new Response(new Uint8Array(body), { headers: { 'content-type': type } }).formData();
    return new Map(form as unknown as Iterable<[string, string | Blob]>);
  } catch {
    throw badRequest('The body is not a valid multipart form.');
  }
}

const isStars = (value: unknown) => Number.isInteger(value) && Number(value) >= 1 && Number(value) <= 5;
const isEmpty = (value: unknown) => value === '' || value === null || value === false;

/** A wrong type is a bug in the app, so the request is refused instead of returning a form error for the customer. */
function hasRightType({ Type, Options = [] }: ReviewField, value: unknown): boolean {
  if (Type === 'BooleanInput') return typeof value === 'boolean';
  if (Type === 'RatingInput') return value === null || value === '' || isStars(value);
  if (Type === 'SliderInput') return isStars(value);
  if (Type === 'SelectInput') return Options.some(({ Value }) => Value === value);
  return typeof value === 'string';
}

function errorOf(field: ReviewField, value: unknown, language: Language): FieldError | undefined {
  const say = (Code: string, en: string, fr: string) => ({ Code, Message: { en, fr }[language] });
  if (isEmpty(value)) return field.Required ? say('ERROR_FORM_REQUIRED', 'is required.', 'est requis.') : undefined;
  if (typeof value !== 'string') return undefined;
  if (value.length < (field.MinLength ?? 0)) return say('ERROR_FORM_TOO_SHORT', 'is too short.', 'est trop court.');
  if (value.length > (field.MaxLength ?? Infinity)) return say('ERROR_FORM_TOO_LONG', 'is too long.', 'est trop long.');
  if (field.Id === 'useremail' && !/^\S+@\S+\.\S+$/.test(value)) {
    return say('ERROR_FORM_INVALID_EMAILADDRESS', 'is no email address.', 'n’est pas une adresse courriel.');
  }
  if (field.Id === 'usernickname' && !/^[\p{L}\d]+$/u.test(value)) {
    return say(
      'ERROR_FORM_PATTERN_MISMATCH',
      'may hold only letters and digits.',
      'ne peut contenir que des lettres et des chiffres.',
    );
  }
  return undefined;
}

/** Review submission: the form, photo uploads and the publication of the review. */
const reviewForm: SandboxService = async (app, { world, settings }) => {
  app.get<{ Querystring: Query }>('/gcf/bvGetSubmitReviewForm', async ({ query }) => {
    const { brand, language } = checkOrigin(query);
    const style = world.catalogue.styleById.get(query.productId ?? '');
    if (!style || style.brand !== brand)
      throw new Refusal(404, { message: 'No style of this brand has the id in "productId".' });
    return createReviewForm(style, language);
  });

  app.get<{ Querystring: Query }>('/gcf/bvCheckForDuplicationReview', async ({ query }) => {
    const { productId, userId } = query;
    const style = reviewedStyle(world, productId);
    if (!userId) throw badRequest('"userId" is missing.');
    const isKnown = world.sentReviews.some((one) => one.styleId === style.id && one.userId === userId);
    return { Errors: isKnown ? [{ Message: 'Duplicate submission' }] : [] };
  });

  app.post<{ Body: Buffer }>('/gcf/bvUploadPhotos', async (request) => {
    const form = await readForm(request.body, request.headers['content-type']);
    const { language } = checkOrigin(Object.fromEntries(form));
    const file = form.get('file');
    if (!(file instanceof Blob)) throw badRequest('"file" is missing.');
    const refuse = (en: string, fr: string) => ({
      file: { HasErrors: true, FormErrors: { FieldErrors: { photo: { Message: { en, fr }[language] } } } },
    });
    const isNameAccepted = /^\S+\.(jpe?g|png|gif|bmp)$/i.test((file as File).name);
    if (!isNameAccepted) return refuse('The name of the photo is invalid.', 'Le nom de la photo est invalide.');
    if (file.size > LARGEST_FILE) return refuse('The photo is too large.', 'La photo est trop lourde.');
    const picture = sharp(Buffer.from(await file.arrayBuffer()));
    const { width = 0, height = 0 } = await picture.metadata().catch(() => ({}) as Partial<sharp.Metadata>);
    if (!width) return refuse('This file is no photo.', 'Ce fichier n’est pas une photo.');
    if (Math.min(width, height) < SMALLEST_SIDE) return refuse('The photo is too small.', 'La photo est trop petite.');
    const shown = await picture.rotate().resize({ width: 720, withoutEnlargement: true }).jpeg().toBuffer();
    const Url = `${addressOf(request)}/gateway/gcf/photos/${world.sentPhotos.push(shown)}.jpg`;
    return { file: { HasErrors: false, Photo: { Sizes: { thumbnail: { Url } } } } };
  });

  app.get<{ Params: { file: string } }>('/gcf/photos/:file', (request, reply) => {
    const photo = world.sentPhotos[parseInt(request.params.file) - 1];
    return photo ? reply.type('image/jpeg').send(photo) : reply.callNotFound();
  });

  app.post<{ Body: Values | undefined }>('/gcf/bvSubmitReviewForm', async (request) => {
    const { productId, userId, locale, country, brand, ...values } = request.body ?? {};
    const { language } = checkOrigin({ locale, country, brand });
    const style = world.catalogue.productById.get(String(productId))?.style;
    if (!style || style.brand !== brand)
      throw new Refusal(404, { message: 'No colour of this brand has the id in "productId".' });
    if (userId !== null && !world.customers.list.some((one) => one.userId === userId))
      throw badRequest('No such customer.');

    const { fields } = createReviewForm(style, language);
    const names = Object.keys(fields);
    const strange = Object.keys(values).find((name) => !names.includes(name));
    if (strange) throw badRequest(`The form has no field "${strange}".`);
    const wrong = Object.values(fields).find((field) => !hasRightType(field, values[field.Id]));
    if (wrong) throw badRequest(`"${wrong.Id}" is missing or of a wrong type.`);
    const text = (name: string) => String(values[name] ?? '');
    const photos = names
      .filter((name) => name.startsWith('photourl_'))
      .map(text)
      .filter(Boolean);
    const ownPhotos = `${addressOf(request)}/gateway/gcf/photos/`;
    if (photos.some((photo) => !photo.startsWith(ownPhotos)))
      throw badRequest('A photo was not uploaded to this service.');

    const errors = Object.values(fields).flatMap((field) => {
      const error = errorOf(field, values[field.Id], language);
      return error ? [[field.Id, error] as const] : [];
    });
    if (errors.length) return { isDuplicateSubmission: false, hasErrors: true, formErrors: Object.fromEntries(errors) };

    const author = text('useremail').toLowerCase();
    const isDuplicate = world.sentReviews.some(
      (one) => one.styleId === style.id && (one.author === author || (userId !== null && one.userId === userId)),
    );
    if (isDuplicate) return { isDuplicateSubmission: true, hasErrors: true, formErrors: {} };
    world.sentReviews.push({ styleId: style.id, author, userId });
    addRecord(world.records, 'review', { productId, userId, ...values });

    const both = (name: string) => ({ en: text(name), fr: text(name) });
    const review: Omit<Review, 'id' | 'submitted'> = {
      rating: Number(values.rating),
      title: both('title'),
      text: both('reviewtext'),
      nickname: text('usernickname'),
      locale: locale as Review['locale'],
      isVerified: false,
      photos,
      height: text('contextdatavalue_Height') || undefined,
      weight: text('contextdatavalue_Weight') || undefined,
      size: text('contextdatavalue_SizeOrdered') || undefined,
      fit: Number(values.rating_Fit) || undefined,
      quality: Number(values.rating_Quality) || undefined,
    };
    // The delay simulates the moderation of reviews.
    const { reviews } = world;
    const publish = () => void reviews.add(style, review);
    if (settings.reviewsAfterSeconds) setTimeout(publish, settings.reviewsAfterSeconds * 1000).unref();
    else publish();
    return { isDuplicateSubmission: false, hasErrors: false, formErrors: {} };
  });
};

export default reviewForm;
