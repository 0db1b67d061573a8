import { rows } from '../rows';

export const chatbot = rows({});
