import { randomUUID } from 'node:crypto';

import { Refusal, type SandboxService } from '../service';
import { addRecord } from '../world/records';
import type { Language } from '../world/types';

type Message = { from: 'agent' | 'customer'; text: string };
type Chat = { language: Language; messages: Message[] };
type Detail = { label?: string; value?: string; transcriptFields?: string[] };
type Opening = {
  organisationId?: string;
  buttonId?: string;
  deploymentId?: string;
  visitorName?: string;
  details?: Detail[];
};

const ANSWERS: Record<Language, { hello: (name: string) => string; about: [RegExp, string][]; other: string }> = {
  en: {
    hello: (name) => `Hi ${name}, this is Noor from customer service. How can I help you?`,
    about: [
      [/order|parcel|track/i, 'Let me look. Could you give me your order number? It stands in the e-mail we sent you.'],
      [/return|refund|exchange/i, 'You have 30 days to return it, by mail or in any store. Shall I send you a label?'],
      [/size|fit/i, 'Tell me the product and your usual size, and I compare the measurements for you.'],
      [/\d{5,}/, 'Thank you, I have found it. It left our warehouse and is on its way to you.'],
      [/thank|bye/i, 'You’re welcome. Have a lovely day!'],
    ],
    other: 'I see. Tell me a little more, so that I find the right answer.',
  },
  fr: {
    hello: (name) => `Bonjour ${name}, ici Noor du service à la clientèle. Comment puis-je vous aider?`,
    about: [
      [/command|colis|suivi/i, 'Je regarde. Quel est votre numéro de commande? Il figure dans notre courriel.'],
      [/retour|rembours|échang/i, 'Vous avez 30 jours pour le retourner, par la poste ou en magasin.'],
      [/taille/i, 'Dites-moi le produit et votre taille habituelle, et je compare les mesures pour vous.'],
      [/\d{5,}/, 'Merci, je l’ai trouvée. Elle a quitté notre entrepôt et arrive bientôt chez vous.'],
      [/merci|revoir/i, 'Avec plaisir. Bonne journée!'],
    ],
    other: 'Je vois. Dites-m’en un peu plus, pour que je trouve la bonne réponse.',
  },
};

/** Chat with customer service. The simulated agent answers immediately. */
const liveAgent: SandboxService = async (app, { world }) => {
  const chats = new Map<string, Chat>();
  const record = (chat: string, fields: object) => addRecord(world.records, 'chat', { chat, ...fields });

  app.post<{ Body: Opening | undefined }>('/chats', async ({ body = {} }, reply) => {
    const { organisationId, buttonId, deploymentId, visitorName, details = [] } = body;
    if (!organisationId || !buttonId || !deploymentId)
      throw new Refusal(400, { message: 'organisationId, buttonId or deploymentId is missing.' });
    const id = randomUUID();
    const language = details.some(({ value }) => value === 'French') ? 'fr' : 'en';
    const messages: Message[] = [{ from: 'agent', text: ANSWERS[language].hello(visitorName ?? '') }];
    chats.set(id, { language, messages });
    const entries = details.map(({ label, value, transcriptFields = [] }) => [transcriptFields[0] ?? label, value]);
    record(id, { started: Object.fromEntries(entries) as object });
    return reply.code(201).send({ id });
  });

  type Route = { Params: { id: string }; Querystring: { after?: string }; Body: { text?: unknown } | undefined };
  const find = (id: string) => {
    const chat = chats.get(id);
    if (!chat) throw new Refusal(404, { message: 'This chat has ended.' });
    return chat;
  };

  app.get<Route>('/chats/:id/messages', async ({ params, query }) => ({
    messages: find(params.id).messages.slice(Number(query.after) || 0),
  }));

  app.post<Route>('/chats/:id/messages', async ({ params, body }, reply) => {
    const { language, messages } = find(params.id);
    const text = body?.text;
    if (typeof text !== 'string' || !text.trim()) throw new Refusal(400, { message: 'The message is empty.' });
    const { about, other } = ANSWERS[language];
    const answer = about.find(([words]) => words.test(text))?.[1] ?? other;
    messages.push({ from: 'customer', text }, { from: 'agent', text: answer });
    record(params.id, { text });
    return reply.code(204).send();
  });

  app.delete<Route>('/chats/:id', async ({ params }, reply) => {
    chats.delete(params.id);
    return reply.code(204).send();
  });
};

export default liveAgent;
