import { showAlert } from '../dialogs';
import { fetchWithTimeout } from '../fetchWithTimeout';

// Customer service's chat with an agent. It works with the local shop only: the vendor has shut down the real service
// (docs/release.md).

interface PreChatField {
  label: string;
  value: string;
  isShownToAgent: boolean;
  transcriptFields: string[];
  key: string;
}

/** Describes how to find or create a customer's record in the agent's system. */
interface EntityField {
  objectField: string;
  doCreate: boolean;
  doFind: boolean;
  isExactMatch: boolean;
  preChatKey: string;
  key: string;
}

interface Entity {
  objectType: string;
  linkToTranscriptField: string;
  showOnCreate: boolean;
  entityFieldKeys: string[];
}

interface ChatConfiguration {
  organisationId: string;
  buttonId: string;
  deploymentId: string;
  /** Address of the service. */
  liveAgentPod: string;
  visitorName: string;
}

interface ChatMessage {
  from: 'agent' | 'customer';
  text: string;
}

export interface OpenChat {
  language: 'en' | 'fr';
  messages: readonly ChatMessage[];
  /** False if the last request for new messages has failed. */
  isConnected: boolean;
}

const ASK_AGAIN_MS = 1500;
const LONGEST_PAUSE_MS = 15_000;
const NOT_AVAILABLE = {
  en: 'The chat is not available at the moment. Please try again later.',
  fr: 'La discussion n’est pas disponible pour le moment. Veuillez réessayer plus tard.',
};

let preChatFields: PreChatField[] = [];
let entityFields: EntityField[] = [];
let entities: Entity[] = [];
let configuration: ChatConfiguration | undefined;

let chat: OpenChat | null = null;
let address = '';
let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<(chat: OpenChat | null) => void>();

function show(next: OpenChat | null): void {
  chat = next;
  listeners.forEach((listener) => listener(next));
}

export const addPreChatField = (field: PreChatField) => void preChatFields.push(field);
export const addEntityField = (field: EntityField) => void entityFields.push(field);
export const addEntity = (entity: Entity) => void entities.push(entity);
export const configureChat = (settings: ChatConfiguration) => void (configuration = settings);

async function send(url: string, method: string, body?: object): Promise<Response> {
  const answer = await fetchWithTimeout(url, {
    method,
    headers: { 'Content-Type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  if (!answer.ok) throw new Error(`The chat service answers ${answer.status}.`);
  return answer;
}

async function listen(chatAddress: string, pause = ASK_AGAIN_MS): Promise<void> {
  const isOpen = () => chat !== null && address === chatAddress;
  if (!isOpen()) return;
  let next = pause;
  try {
    const after = chat?.messages.length ?? 0;
    const answer = await send(`${chatAddress}/messages?after=${after}`, 'GET');
    const { messages } = (await answer.json()) as { messages: ChatMessage[] };
    // Ignore the response if the chat has ended, or if another call of this function has already added these messages.
    // Sending a message starts such a second call.
    if (!isOpen() || !chat || chat.messages.length !== after) return;
    if (messages.length || !chat.isConnected) {
      show({ ...chat, messages: [...chat.messages, ...messages], isConnected: true });
    }
    next = ASK_AGAIN_MS;
  } catch {
    if (isOpen() && chat?.isConnected) show({ ...chat, isConnected: false });
    next = Math.min(pause * 2, LONGEST_PAUSE_MS);
  }
  if (!isOpen()) return;
  clearTimeout(timer);
  timer = setTimeout(() => void listen(chatAddress, next), next);
}

/** Starts a chat with the fields and entities that were added before, and opens its window over the app. */
export async function openChat(onFailure: (failure: unknown) => void, onSuccess: () => void): Promise<void> {
  const details = preChatFields;
  const records = { entityFields, entities };
  [preChatFields, entityFields, entities] = [[], [], []];
  const language = details.some(({ value }) => value === 'French') ? 'fr' : 'en';
  try {
    const { liveAgentPod = '', ...settings } = configuration ?? {};
    const answer = await send(`${liveAgentPod}/chats`, 'POST', { ...settings, details, ...records });
    const { id } = (await answer.json()) as { id: string };
    address = `${liveAgentPod}/chats/${encodeURIComponent(id)}`;
    show({ language, messages: [], isConnected: true });
    void listen(address);
    onSuccess();
  } catch (failure) {
    showAlert(NOT_AVAILABLE[language]);
    onFailure(failure);
  }
}

/** Calls the listener with the open chat, or with null if none is open. */
export function subscribeChat(listener: (chat: OpenChat | null) => void): () => void {
  listeners.add(listener);
  listener(chat);
  return () => void listeners.delete(listener);
}

/** Sends a message. Returns false if it didn't arrive. */
export async function sendChatMessage(text: string): Promise<boolean> {
  const chatAddress = address;
  const before = chat?.messages.length;
  try {
    await send(`${chatAddress}/messages`, 'POST', { text });
  } catch {
    // The message may have arrived although the response was lost. Check this instead of sending the message twice.
    clearTimeout(timer);
    await listen(chatAddress);
    return (
      chat?.messages.slice(before).some((message) => message.from === 'customer' && message.text === text) ?? false
    );
  }
  clearTimeout(timer);
  void listen(chatAddress);
  return true;
}

export function endChat(): void {
  clearTimeout(timer);
  const chatAddress = address;
  address = '';
  show(null);
  if (chatAddress) send(chatAddress, 'DELETE').catch(() => undefined);
}
