/*
 * Turns blocks of the content backend into the panels, categories, draft options and flag values
 * that the app shows. `translateHomeScreen` passes each block with its position to `toPanel`,
 * which picks a converter by `__typename` and drops unknown types. Links are reduced to an action
 * type and a target; a link that can't be read is logged and gives empty texts, so its panel still
 * appears. The readers made with `listOf` name the fields that footer links, products, categories
 * and drafts must have, and `readPanels` applies two of them to panels of the older service.
 */
import { LogService } from '@/runtime/LogService';
import { asNumber, asRecord, asText, listOf } from '@/services/http/responseFields';

import type {
  BannerBlock,
  BlockSize,
  CategoryListBlock,
  Changeset,
  ContentFlag,
  ContentLink,
  ContentProduct,
  ContentScreen,
  Cta,
  FooterBlock,
  HeroCarouselBlock,
  HomeBlock,
  PanelBlock,
  ProductCarouselBlock,
  SocialMediaBlock,
} from './blocks';

export * from './blocks';

export const PANEL_TYPES = {
  BANNER: 'BANNER',
  CAROUSEL: 'CAROUSEL',
  GUEST_CAROUSEL: 'GUEST_CAROUSEL',
  FOOTER: 'FOOTER',
  FULL_PANEL: 'FULL_PANEL',
  HALF_PANEL: 'HALF_PANEL',
  VIDEO: 'VIDEO',
  SOCIAL_MEDIA: 'SOCIAL_MEDIA',
  CATEGORY: 'CATEGORY',
  PRODUCT_CAROUSEL: 'PRODUCT_CAROUSEL',
} as const;

type ActionType = 'CATEGORY' | 'EXTERNAL_VIEW' | 'PRODUCT' | 'INTERNAL_VIEW';
type PanelSize = 'EXTRA_SMALL' | 'SMALL' | 'MEDIUM' | 'LARGE';

/**
 * The rank is the block's position in the response, starting at 1. Blocks that were left out or
 * have no rank also count, so ranks can have gaps.
 */
interface RankedPanel {
  panel_id?: string;
  panel_rank: number;
}

/**
 * Takes over the texts of the call to action but not its `link`, which `action_type` and
 * `action_target` replace.
 */
interface FullPanel extends RankedPanel, Omit<Cta, 'link'> {
  panel_type: 'FULL_PANEL';
  panel_text?: string;
  /**
   * Empty if the link is missing or has an unknown type.
   */
  action_type: ActionType | '';
  action_target: string;
  category_name?: string;
  background_color?: string;
  image_url?: string;
  panel_size?: PanelSize;
}

export interface CmsFooterItem {
  panel_footer_item_id?: string;
  label: string;
  item_url: string;
}
interface FooterPanelRecord extends RankedPanel {
  panel_type: 'FOOTER';
  footerItems?: CmsFooterItem[];
}

export interface CmsProductItem {
  panel_product_item_id: string;
  product_name?: string;
  product: ContentProduct;
}
export interface ProductCarouselPanelRecord extends RankedPanel {
  panel_type: 'PRODUCT_CAROUSEL';
  title?: string;
  productItems?: CmsProductItem[];
}

interface SocialMediaPanelRecord extends RankedPanel {
  panel_type: 'SOCIAL_MEDIA';
}

/**
 * Carousels and banners keep the fields of the content backend. They have no rank: the home screen shows them after the
 * panel that precedes them in the response.
 */
interface WholeBlock {
  /**
   * Declared as undefined so that code can read the id and the rank of any `CmsPanel` without
   * checking its type first.
   */
  panel_id?: undefined;
  panel_rank?: undefined;
}
export type CarouselPanelRecord = WholeBlock & HeroCarouselBlock & { panel_type: 'CAROUSEL' | 'GUEST_CAROUSEL' };
export type BannerPanelRecord = WholeBlock & BannerBlock & { panel_type: 'BANNER' };

/** Panel types that only the older content service returns. No screen shows them any more. */
interface UndrawnPanel extends RankedPanel {
  panel_type: 'HALF_PANEL' | 'VIDEO';
}

/** One panel of the home screen. */
export type CmsPanel =
  | FullPanel
  | FooterPanelRecord
  | ProductCarouselPanelRecord
  | SocialMediaPanelRecord
  | CarouselPanelRecord
  | BannerPanelRecord
  | UndrawnPanel;

export interface CategoryPanel {
  panel_type?: 'CATEGORY';
  panel_rank: number;
  category_id: string;
  category_name: string;
  /**
   * Category id followed by the position in the list. It stays distinct when a category appears
   * twice.
   */
  panel_key: string;
}

/** The top categories of the shop. */
export interface CmsCategoryPage {
  panels: CategoryPanel[];
}

/** An option in the draft preview's list. */
export interface ChangesetOption {
  label: string;
  value: string;
}

/**
 * The `message` names the step that failed, and the `problem` becomes the text of the logged
 * error.
 */
const report = (message: string, problem: string) => LogService.error('BFFTranslations', message, new Error(problem));

/**
 * Returns an empty text instead of throwing, so one bad link can't stop the translation of the
 * whole screen.
 */
export function getActionType(link?: ContentLink | null): ActionType | '' {
  if (!link?.__typename) {
    report('getActionType', 'BFFTranslations.getActionType: Unknown typeName');
    return '';
  }
  switch (link.__typename) {
    case 'CategoryLinkModel':
      return 'CATEGORY';
    case 'ExternalLinkModel':
      return 'EXTERNAL_VIEW';
    case 'ProductLinkModel':
      return 'PRODUCT';
    case 'ScreenLinkModel':
      return 'INTERNAL_VIEW';
    default:
      report('getActionType', 'BFFTranslations.getActionType: Unknown actionType');
      return '';
  }
}

/**
 * A known link without its id or address gives an empty target and no log entry. Only a missing
 * link or an unknown type is reported.
 */
export function getActionTarget(link?: ContentLink | null): string {
  switch (link?.__typename) {
    case 'CategoryLinkModel':
      return link.categoryId ?? '';
    case 'ExternalLinkModel':
      return link.url ?? '';
    case 'ProductLinkModel':
      return link.productId ?? '';
    case 'ScreenLinkModel':
      return link.screenId ?? '';
    default:
      report('getActionTarget', 'Unknown link type');
      return '';
  }
}

/**
 * Sizes outside this table give undefined, as the partial type says.
 */
const PANEL_SIZES: Partial<Record<string, PanelSize>> = {
  ExtraSmall: 'EXTRA_SMALL',
  Small: 'SMALL',
  Medium: 'MEDIUM',
  Large: 'LARGE',
};
const getBlockSize = (size: BlockSize) => PANEL_SIZES[size];

/**
 * Uses the first call to action only and ignores the others. Without one, the texts are undefined
 * and the link is missing, so three errors are logged: one here, one by `getActionType` and one by
 * `getActionTarget`.
 */
function cta(block: PanelBlock) {
  const first = block.ctas?.[0];
  if (!first) report('cta', 'BFFTranslations.cta: No cta');
  // The empty object lets the destructuring work when there is no call to action.
  const { link, ...texts } = first ?? {};
  return {
    title: texts.title,
    preTitle: texts.preTitle,
    description: texts.description,
    ctaLinkText: texts.ctaLinkText,
    textAlignHorizontal: texts.textAlignHorizontal,
    textAlignVertical: texts.textAlignVertical,
    textColor: texts.textColor,
    gradient: texts.gradient,
    underline: texts.underline,
    panel_text: texts.description,
    action_type: getActionType(link),
    action_target: getActionTarget(link),
    category_name: link?.__typename === 'CategoryLinkModel' ? (link.categoryName ?? link.name) : undefined,
  };
}

/**
 * `position` starts at 0, so the first block gets rank 1. A missing or empty size counts as
 * "Medium", but an unknown size such as "Huge" leaves `panel_size` undefined.
 */
const fullPanel = (block: PanelBlock, position: number): FullPanel => ({
  panel_id: block.id,
  panel_type: 'FULL_PANEL',
  panel_rank: position + 1,
  ...cta(block),
  background_color: block.backgroundColor,
  image_url: block.backgroundMedia,
  panel_size: getBlockSize(block.size || 'Medium'),
});

/**
 * The id isn't listed here because it is optional in `CmsFooterItem`; a footer link needs a label
 * and an address.
 */
const readFooterItems = listOf<CmsFooterItem>('footer link', { label: asText, item_url: asText });

/**
 * Only renames the fields. Values may still be missing at this point, so the result must go
 * through `readFooterItems`.
 */
const footerItem = ({ link }: NonNullable<FooterBlock['items']>[number]) => ({
  panel_footer_item_id: link?.id,
  label: link?.text ?? link?.name,
  item_url: link?.url,
});

const footer = (block: FooterBlock, position: number): FooterPanelRecord => ({
  panel_id: block.id,
  panel_type: 'FOOTER',
  panel_rank: position + 1,
  footerItems: readFooterItems(block.items?.map(footerItem)),
});

/**
 * `product_name` is optional and therefore not listed. An item needs its id and the product's
 * data.
 */
const readProductItems = listOf<CmsProductItem>('product on the home screen', {
  panel_product_item_id: asText,
  product: asRecord,
});

const productItem = (link: NonNullable<ProductCarouselBlock['items']>[number]) => ({
  panel_product_item_id: link.productId,
  product_name: link.name,
  product: link.product,
});

const productCarousel = (block: ProductCarouselBlock, position: number): ProductCarouselPanelRecord => ({
  panel_id: block.id,
  panel_type: 'PRODUCT_CAROUSEL',
  title: block.title,
  panel_rank: position + 1,
  productItems: readProductItems(block.items?.map(productItem)),
});

const social = (block: SocialMediaBlock, position: number): SocialMediaPanelRecord => ({
  panel_id: block.id,
  panel_type: 'SOCIAL_MEDIA',
  panel_rank: position + 1,
});

/**
 * Copies the whole block, including its items and their calls to action, and adds the panel type.
 * It takes no position, because carousels have no rank.
 */
const carousel = (block: HeroCarouselBlock): CarouselPanelRecord => ({
  panel_type: block.isGuestCarousel ? 'GUEST_CAROUSEL' : 'CAROUSEL',
  ...block,
});

const banner = (block: BannerBlock): BannerPanelRecord => ({ panel_type: 'BANNER', ...block });

/**
 * Returns a list so that `flatMap` can drop a block by getting an empty one. The position comes
 * from the response, so a dropped block leaves a gap: if the third of four blocks is unknown, the
 * fourth still gets rank 4.
 */
function toPanel(block: HomeBlock, position: number): CmsPanel[] {
  switch (block.__typename) {
    case 'HeroCarouselModel':
      return [carousel(block)];
    case 'PanelModel':
      return [fullPanel(block, position)];
    case 'SocialMediaModel':
      return [social(block, position)];
    case 'FooterModel':
      return [footer(block, position)];
    case 'BannerModel':
      return [banner(block)];
    case 'ProductCarouselModel':
      return [productCarousel(block, position)];
    default:
      // Skip panel types that this version of the app doesn't know.
      return [];
  }
}

/** Reads panels from the older content service. Leaves out invalid footer links and products. */
export const readPanels = (panels: readonly CmsPanel[] = []): CmsPanel[] =>
  panels.map((panel) => {
    // The older service already uses the app's field names, so its items need no renaming, only
    // the check. Panels of other types pass through as the same objects.
    if (panel.panel_type === 'FOOTER') return { ...panel, footerItems: readFooterItems(panel.footerItems) };
    if (panel.panel_type !== 'PRODUCT_CAROUSEL') return panel;
    return { ...panel, productItems: readProductItems(panel.productItems) };
  });

/**
 * `flatMap` supplies the index as `position`. A missing screen or missing blocks give an empty
 * list.
 */
export const translateHomeScreen = (screen?: ContentScreen<HomeBlock> | null): CmsPanel[] =>
  screen?.blocks?.flatMap(toPanel) ?? [];

/**
 * `translateTopCategories` sends its own results through this reader too, because the ids and
 * names in a response may be missing.
 */
export const readCategories = listOf<CategoryPanel>('category', {
  panel_rank: asNumber,
  category_id: asText,
  category_name: asText,
  panel_key: asText,
});

/**
 * Reads the first block only; if that isn't a category list, the page is empty. Other links are
 * left out but keep their position: a category with id "shoes" at position 3 gets rank 4 and key
 * "shoes3", whatever came before it.
 */
export function translateTopCategories(screen?: ContentScreen<CategoryListBlock> | null): CmsCategoryPage {
  const list = screen?.blocks?.[0];
  const links = list?.__typename === 'CategoryListModel' ? (list.items ?? []) : [];
  const panels = links.flatMap((link, position) =>
    link.__typename === 'CategoryLinkModel'
      ? {
          panel_type: 'CATEGORY',
          panel_rank: position + 1,
          category_id: link.categoryId,
          category_name: link.categoryName ?? link.name,
          panel_key: `${link.categoryId}${position}`,
        }
      : [],
  );
  return { panels: readCategories(panels) };
}

/**
 * `savedAt` is needed for sorting. Reading `id` as text turns a numeric id such as 7 into "7",
 * which an option's value requires.
 */
const readChangesets = listOf<Changeset>('draft', { id: asText, name: asText, savedAt: asText });

/** Returns the drafts as options, newest first. */
export const translateChangesets = (changesets: readonly unknown[]): ChangesetOption[] =>
  readChangesets(changesets)
    .sort((one, other) => Date.parse(other.savedAt) - Date.parse(one.savedAt))
    .map(({ id, name }) => ({ label: name, value: id }));

/**
 * Returns the value of each flag: false if the flag is disabled, otherwise the value of its first variable. Enabled
 * flags without a variable are true.
 */
export const translateFeatureFlags = (flags: readonly ContentFlag[]): Record<string, string | boolean> =>
  Object.fromEntries(
    flags.map(({ key, enabled, variables }) => [key, enabled ? variables?.[0]?.value || true : enabled]),
  );
