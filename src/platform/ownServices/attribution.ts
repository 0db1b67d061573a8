import { sendRecord } from '../records';

export interface AttributionOptions {
  devKey: string;
  appId?: string;
  isDebug?: boolean;
  [option: string]: unknown;
}

/** Reports the launch of the app. Don't send all `options`: they contain the vendor's secret key. */
export function startAttribution(options: AttributionOptions): void {
  sendRecord('attribution', { name: 'app_start', appId: options.appId });
}

export async function logAttributionEvent(name: string, values: object): Promise<void> {
  sendRecord('attribution', { name, values });
}
