import { sendRecord } from './records';

export interface ExperimentsInstance {
  track(event: string, userId: string, attributes?: object, tags?: object): void;
}

/** `eventBatchSize` events go out together; with 1 each goes on its own. */
export function createExperimentsInstance(options: { sdkKey: string; eventBatchSize: number }): ExperimentsInstance {
  let batch: Record<string, unknown>[] = [];
  return {
    track(event, userId, attributes, tags) {
      batch.push({ name: event, userId, attributes, tags });
      if (batch.length < options.eventBatchSize) return;
      batch.forEach((fields) => sendRecord('experiments', fields));
      batch = [];
    },
  };
}
