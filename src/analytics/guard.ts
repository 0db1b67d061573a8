import { LogService } from '@/runtime/LogService';

/** An event reports on what the shopper does. When it can't be built or sent, the shopper goes on. */
export function safely(event: string, send: () => unknown): void {
  try {
    send();
  } catch (error) {
    LogService.error('Analytics', `The event ${event} could not be sent`, error);
  }
}
