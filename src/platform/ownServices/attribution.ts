import { sendRecord } from '../records';

export interface AttributionOptions {
  devKey: string;
  appId?: string;
  isDebug?: boolean;
  [option: string]: unknown;
}

/** Reports the app start. The keys in `options` are not sent. */
export function startAttribution(options: AttributionOptions): void {
  sendRecord('attribution', { name: 'app_start', appId: options.appId });
}

export async function logAttributionEvent(name: string, values: object): Promise<void> {
  sendRecord('attribution', { name, values });
}
