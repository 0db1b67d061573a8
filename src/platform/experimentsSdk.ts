import { fetchWithTimeout, handleErrors } from './fetchWithTimeout';
import { sendRecord } from './records';
import { uuid } from './uuid';

type Values = Record<string, unknown>;

interface TrackedEvent {
  name: string;
  userId: string;
  attributes: Values;
  tags: Values;
}

interface Named {
  id: string;
  key: string;
}

/**
 * The fields of the vendor's public project file that the app needs, among them the vendor's ids of events and
 * attributes.
 */
interface Project {
  accountId: string;
  projectId: string;
  revision: string;
  anonymizeIP?: boolean;
  events: Named[];
  attributes: Named[];
}

export interface ExperimentsInstance {
  track(name: string, userId: string, attributes: object, tags: object): Promise<void>;
}

const idOf = (known: readonly Named[], wanted: string) => known.find(({ key }) => key === wanted)?.id;

function visitOf({ events, attributes: known }: Project, { name, userId, attributes, tags }: TrackedEvent) {
  const entity_id = idOf(events, name);
  if (!entity_id) throw new Error(`The project has no event "${name}".`);
  return {
    visitor_id: userId,
    attributes: Object.entries(attributes).flatMap(([key, value]) => {
      const id = idOf(known, key);
      return id ? [{ entity_id: id, key, type: 'custom', value }] : [];
    }),
    snapshots: [
      {
        decisions: [],
        events: [{ entity_id, key: name, timestamp: Date.now(), uuid: uuid(), value: tags.value, tags }],
      },
    ],
  };
}

/** Returns a function that sends events to the vendor's public API. */
function createVendorSender(sdkKey: string) {
  let project: Promise<Project> | undefined;
  const load = async () => {
    const address = `https://cdn.optimizely.com/datafiles/${encodeURIComponent(sdkKey)}.json`;
    return (await handleErrors(await fetchWithTimeout(address))) as Project;
  };
  return async (events: readonly TrackedEvent[]): Promise<void> => {
    project ??= load().catch((error: unknown) => {
      project = undefined;
      throw error;
    });
    const known = await project;
    const answer = await fetchWithTimeout('https://logx.optimizely.com/v1/events', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({
        account_id: known.accountId,
        project_id: known.projectId,
        revision: known.revision,
        anonymize_ip: known.anonymizeIP ?? false,
        client_name: 'shop-app',
        // The content backend decides which variation of an experiment a user sees. With this option, the vendor counts
        // the event for that variation.
        enrich_decisions: true,
        visitors: events.map((event) => visitOf(known, event)),
      }),
    });
    if (!answer.ok) throw new Error(`The experiments service answered ${answer.status}`);
  };
}

const sendToRecords = async (events: readonly TrackedEvent[]) =>
  events.forEach((event) => sendRecord('experiments', { ...event }));

/** Sends events in batches of `eventBatchSize`. */
export function createExperimentsInstance(options: { sdkKey: string; eventBatchSize: number }): ExperimentsInstance {
  const send = options.sdkKey ? createVendorSender(options.sdkKey) : sendToRecords;
  let batch: TrackedEvent[] = [];
  return {
    async track(name, userId, attributes, tags) {
      batch.push({ name, userId, attributes: { ...attributes }, tags: { ...tags } });
      if (batch.length < options.eventBatchSize) return;
      const full = batch;
      batch = [];
      await send(full);
    },
  };
}
