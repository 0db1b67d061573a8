import { isOnline } from '@/platform/connectivity';

import { ERROR_CODES } from './errorCodes';
import { LogService } from './LogService';

export interface ErrorRecord {
  category: string;
  type: string;
  data: unknown;
  /** Set by a listener that has handled the error; stops the propagation to older listeners. */
  handled: boolean;
}

type ActivityListener = (isActive: boolean) => void;
type ErrorListener = (error: ErrorRecord) => void;
type Dimensions = Record<string, unknown>;

interface Step {
  CURRENT: string | null;
  PREVIOUS: string | null;
}

export interface CustomDimensions {
  GLOBAL: Dimensions;
  SEARCH: Dimensions;
  SCREEN: Step;
  FORM_STEP: Step;
  FILTER?: Dimensions;
}

const customDimensions: CustomDimensions = {
  GLOBAL: {},
  SEARCH: {},
  SCREEN: { CURRENT: null, PREVIOUS: null },
  FORM_STEP: { CURRENT: null, PREVIOUS: null },
};

const networkRequests = new Map<string, string | undefined>();
const activityListeners: ActivityListener[] = [];
const errorListeners: ErrorListener[] = [];

function removeFirst<Listener>(list: Listener[], listener: Listener): void {
  const index = list.indexOf(listener);
  if (index >= 0) list.splice(index, 1);
}

function reportActivity(): void {
  for (const listener of [...activityListeners]) listener(QAVRuntime.hasActiveNetworkRequests());
}

export const QAVRuntime = {
  CUSTOM_DIMENSIONS: customDimensions,
  /** The labels of running requests that show the activity overlay, by request id. */
  networkRequests,

  beginNetworkRequest(id: string, label?: string): void {
    networkRequests.set(id, label);
    reportActivity();
  },

  endNetworkRequest(id: string): void {
    networkRequests.delete(id);
    reportActivity();
  },

  hasActiveNetworkRequests: (): boolean => networkRequests.size > 0,

  addNetworkActivityListener(listener: ActivityListener): void {
    activityListeners.push(listener);
  },

  removeNetworkActivityListener(listener: ActivityListener): void {
    removeFirst(activityListeners, listener);
  },

  addErrorListener(listener: ErrorListener): void {
    errorListeners.unshift(listener);
  },

  removeErrorListener(listener: ErrorListener): void {
    removeFirst(errorListeners, listener);
  },

  /**
   * Logs an error and passes it to the error listeners, newest first, until one has handled it. The app registers no
   * listeners at present, so errors are only logged. Throws if `data` is missing.
   */
  handleError(category: string, type: string, data: unknown): void {
    LogService.error(category, type, data);
    // Storage errors are not shown to the user while the device is online.
    if (category === ERROR_CODES.STORAGE_ERROR && isOnline()) return;

    const error: ErrorRecord = {
      category: category === ERROR_CODES.NETWORK_ERROR ? ERROR_CODES.SERVICE_ERROR : category,
      type,
      data,
      handled: false,
    };
    for (const listener of [...errorListeners]) {
      if (error.handled) return;
      listener(error);
    }
  },

  hasNetworkConnection: isOnline,
};

type UserType = '' | 'REGISTERED' | 'GUEST' | 'NON_LOYALTY';

/** Initial values of the fields about the customer and the bag. Signing out restores these values. */
export const NO_CUSTOMER = {
  BASKET_ID: '',
  CUSTOMER_ID: '',
  CUSTOMER_NO: '',
  UID: '',
  WISHLIST_ID: '',
  email: '',
  loyaltyId: '',
  loyaltyStatus: '',
  loyaltyHasAgreed: '',
  loyaltyIsVip: false,
  loyaltyDateJoined: '',
  loyaltyRegistrationBrand: '',
};

/** Global run-time values that services need synchronously, outside the store. Not persisted. */
export const QAV = {
  ...QAVRuntime,
  USER_TYPE: '' as UserType,
  ...NO_CUSTOMER,
};
