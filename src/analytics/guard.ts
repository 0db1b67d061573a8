import { LogService } from '@/runtime/LogService';

/** Runs `send` and only logs a failure: an analytics error must never interrupt the customer. */
export function safely(event: string, send: () => unknown): void {
  const tell = (error: unknown) => LogService.error('Analytics', `The event ${event} could not be sent`, error);
  try {
    Promise.resolve(send()).catch(tell);
  } catch (error) {
    tell(error);
  }
}
