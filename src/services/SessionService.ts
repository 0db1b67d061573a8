import { CURRENT_APP_VERSION } from '@/constants/app';
import { URLS } from '@/constants/urls';

import { ApiGo } from './http/ApiGo';

export class SessionService {
  /** Checks whether this app version is still supported. */
  static checkForUpdate() {
    return ApiGo.post<{ shouldForceUpdate?: boolean } | undefined>(URLS.FORCE_UPDATE, {
      appVersion: CURRENT_APP_VERSION,
    });
  }

  /** Random number of eight digits that doesn't start with 0. */
  static generateSessionId(): string {
    return String(10_000_000 + Math.floor(Math.random() * 90_000_000));
  }
}
