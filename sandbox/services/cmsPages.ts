import { addressOf, Refusal, type SandboxService } from '../service';
import type { World } from '../world';
import { type Cta, type HomeBlock, type Link, render, type Rendered } from '../world/content';
import { pageProduct, type PageReader } from '../world/pageProduct';
import { scenePicture, SCENES } from '../world/pictureAddresses';
import type { Brand } from '../world/types';

const SIZES = { ExtraSmall: 'EXTRA_SMALL', Small: 'SMALL', Medium: 'MEDIUM', Large: 'LARGE' };
const BRANDS: Record<string, Brand> = { KST: 'kestrine', TVR: 'tovrin' };

function actionOf(link: Rendered<Link> | undefined) {
  switch (link?.__typename) {
    case 'CategoryLinkModel':
      return { action_type: 'category', action_target: link.categoryId, category_name: link.categoryName };
    case 'ProductLinkModel':
      return { action_type: 'product', action_target: link.productId };
    case 'ExternalLinkModel':
      return { action_type: 'external_view', action_target: link.url };
    case 'ScreenLinkModel':
      return { action_type: 'internal_view', action_target: link.screenId };
    default:
      return {};
  }
}

/** Converts a block of the home screen to the format of the older content system. */
function toPanel(block: Rendered<HomeBlock>, rank: number, world: World, reader: PageReader) {
  const base = { panel_id: block.id, panel_rank: rank };
  switch (block.__typename) {
    case 'HeroCarouselModel':
      return { ...block, ...base, panel_type: block.isGuestCarousel ? 'GUEST_CAROUSEL' : 'CAROUSEL' };
    case 'BannerModel':
      return { ...block, ...base, panel_type: 'BANNER' };
    case 'PanelModel': {
      const { link, ...words }: Partial<Rendered<Cta>> = block.ctas[0] ?? {};
      return {
        ...base,
        panel_type: 'FULL_PANEL',
        panel_size: SIZES[block.size],
        image_url: block.backgroundMedia,
        background_color: block.backgroundColor,
        panel_text: words.description,
        ...words,
        ...actionOf(link),
      };
    }
    case 'ProductCarouselModel':
      return {
        ...base,
        panel_type: 'PRODUCT_CAROUSEL',
        title: block.title,
        productItems: block.items.map((item, index) => {
          const product = world.catalogue.productById.get(item.productId);
          return {
            panel_product_item_id: item.productId,
            panel_id: block.id,
            product_name: item.name,
            product_rank: index + 1,
            product: product && pageProduct(product, reader),
          };
        }),
      };
    case 'FooterModel':
      return {
        ...base,
        panel_type: 'FOOTER',
        footerItems: block.items.map(({ link }, index) => ({
          panel_footer_item_id: link.id,
          panel_id: block.id,
          label: link.text,
          item_url: link.url,
          footer_rank: index + 1,
        })),
      };
    case 'SocialMediaModel':
      return { ...base, panel_type: 'SOCIAL_MEDIA' };
  }
}

/** Pages of the older content system. They need no session. */
const cmsPages: SandboxService = async (app, { world }) => {
  const findBrand = (code: string) => {
    const brand = Object.hasOwn(BRANDS, code) && BRANDS[code];
    if (!brand) throw new Refusal(404, { message: `No brand "${code}".` });
    return brand;
  };

  app.get<{ Params: { page: string; brand: string; locale: string } }>(
    '/pages/:page/:brand/:locale',
    async (request) => {
      const { page, locale } = request.params;
      const brand = findBrand(request.params.brand);
      if (!['EN_CA', 'FR_CA', 'EN_US'].includes(locale)) {
        throw new Refusal(404, { message: `No language "${locale}".` });
      }
      const reader = { locale, address: addressOf(request), isMember: false };
      if (page === 'homepage_v2') {
        const blocks = render(world.content.home[brand], reader);
        return { panels: blocks.map((block, index) => toPanel(block, index + 1, world, reader)) };
      }
      if (page === 'categorypage') {
        const { items } = render(world.content.categories[brand], reader);
        return {
          panels: items.map((item, index) => ({
            panel_type: 'CATEGORY',
            panel_rank: index + 1,
            panel_key: `${item.categoryId}${index}`,
            category_id: item.categoryId,
            category_name: item.categoryName,
          })),
        };
      }
      throw new Refusal(404, { message: `No page "${page}".` });
    },
  );

  // Sample pictures for the visual search.
  app.get<{ Params: { brand: string } }>('/contents/syte-gallery/:brand', async (request) => {
    const brand = findBrand(request.params.brand);
    const pictures = SCENES.slice(0, 10).map((scene) => addressOf(request) + scenePicture(brand, scene));
    return {
      brand: request.params.brand,
      content_type: 'syte-gallery',
      title: 'Gallery',
      hero_image: pictures[0],
      gallery_images: pictures.slice(1),
    };
  });
};

export default cmsPages;
