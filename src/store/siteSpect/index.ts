import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import {
  type Campaign,
  fetchItemsForHomeCarousel,
  fetchSiteSpect,
  type Metric,
  type VisitBody,
} from '@/analytics/abEngine';
import type { ShopProduct } from '@/domain/product';
import { getImages } from '@/services/product/images';

import type { ThunkTypes } from '..';
import { handleResponses, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

interface CarouselProduct {
  id: string;
  name?: string;
  listPrice?: number;
  salePrice?: number;
  promotionalPrice: number;
  priceMax?: number;
  image?: string;
}

type Campaigns = Record<string, Campaign>;

function toCarouselProduct(product: ShopProduct): CarouselProduct {
  const promotion = product.product_promotions?.find(
    ({ promotion_id }) => promotion_id === product.c_activePromotionId,
  );
  return {
    id: product.id,
    name: product.name,
    listPrice: product.c_listprice,
    salePrice: product.price || product.c_listprice,
    promotionalPrice: promotion?.promotional_price ?? 0,
    priceMax: product.price_max,
    image: getImages(product.image_groups, product.variation_values?.color)?.[0],
  };
}

/**
 * Starts a visit in the A/B test. The engine assigns a variation group. The group's campaign defines the metrics and
 * the products of the home carousel. Nothing calls this function at present, so the app reports no metrics.
 */
export const initializeSiteSpect = createAsyncThunk<void, void, ThunkTypes>(
  'SiteSpectSlice/fetchSiteSpect',
  async (_, { dispatch }) => {
    const { data } = await fetchSiteSpect<Record<string, unknown>>({});
    const [groupId] = Object.keys(data);
    if (groupId === undefined) throw new Error('The A/B engine returned no variation group.');
    const campaigns = await dispatch(sendVariationGroupId(groupId)).unwrap();
    await dispatch(fetchHomePageCarousel(campaigns));
  },
);

export const sendVariationGroupId = createAsyncThunk(
  'SiteSpectSlice/sendVariationGroupId',
  async (groupId: string) => (await fetchSiteSpect<Campaigns>({ visits: [{ AsmtCounted: [groupId] }] })).data,
);

export const fetchHomePageCarousel = createAsyncThunk<CarouselProduct[], Campaigns, ThunkTypes>(
  'SiteSpectSlice/fetchHomePageCarousel',
  async (campaigns, { dispatch }) => {
    const [running] = Object.entries(campaigns);
    if (!running) throw new Error('The A/B engine returned no campaign.');
    const [campaignId, { Name = '', Metrics = [], VariationGroup_LiveVariables = {} }] = running;
    dispatch(setCampaignDetails({ campaignId, campaignName: Name, metrics: Metrics }));
    const { data } = await fetchItemsForHomeCarousel(Object.values(VariationGroup_LiveVariables));
    return data.map(toCarouselProduct);
  },
);

interface MetricHit {
  MetricIDMain: number;
  /** If set, the subtotal and the quantity are recorded as well. */
  MetricIDAdditional?: number;
  subtotal?: number;
  quantity?: number;
}

function visitOf(campaignId: string | number, hit: MetricHit): VisitBody {
  const { MetricIDMain, MetricIDAdditional = 0, subtotal, quantity } = hit;
  const Data =
    MetricIDAdditional > 0
      ? {
          [MetricIDMain]: { Hits: 1 as const, ValueCapture: subtotal },
          [MetricIDAdditional]: { Hits: 1 as const, ValueCapture: quantity },
        }
      : { [MetricIDMain]: { Hits: 1 as const } };
  return { visits: [{ AsmtCounted: [campaignId], Data }] };
}

export const triggerMetricEvent = createAsyncThunk<unknown, MetricHit, ThunkTypes>(
  'SiteSpectSlice/triggerMetricEvent',
  async (hit, { getState }) => (await fetchSiteSpect(visitOf(getState().siteSpect.campaignId, hit))).data,
);

interface SiteSpectState extends WithRequests {
  campaignId: string | number;
  campaignName: string;
  /** Products of the home page's carousel. */
  data: CarouselProduct[];
  /** Metrics of the campaign; empty until a visit has started. */
  metrics: Metric[];
  error: string;
  status: Status;
}

const initialState: SiteSpectState = {
  requests: {},
  campaignId: 0,
  campaignName: '',
  data: [],
  metrics: [],
  error: '',
  status: STATUS.DEFAULT,
};

const siteSpectSlice = createSlice({
  name: 'SiteSpect',
  initialState,
  reducers: {
    setCampaignDetails(
      state,
      { payload }: PayloadAction<Pick<SiteSpectState, 'campaignId' | 'campaignName' | 'metrics'>>,
    ) {
      state.campaignId = payload.campaignId;
      state.campaignName = payload.campaignName;
      state.metrics = payload.metrics;
    },
  },
  extraReducers: (builder) => {
    handleResponses(builder, fetchHomePageCarousel, {
      status: 'status',
      answered: (state, { payload }) => {
        state.data = payload;
      },
      failed: (state, { error }) => {
        state.error = error.message ?? '';
      },
    });
  },
});

export const { setCampaignDetails } = siteSpectSlice.actions;
export const siteSpectReducer = siteSpectSlice.reducer;
