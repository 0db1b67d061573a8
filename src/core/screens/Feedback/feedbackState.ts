export type FeedbackStep = 'question' | 'rating' | 'sorry' | 'input' | 'thankyou' | 'error';

export interface FeedbackState {
  step: FeedbackStep;
  isVisible: boolean;
  /** Something couldn't be sent: the prompt comes back at a later start. */
  hasError: boolean;
  isSending: boolean;
  note: string;
}

export type FeedbackAction =
  | {
      type:
        | 'show'
        | 'hide'
        | 'like'
        | 'dislike'
        | 'writeNote'
        | 'sendNote'
        | 'noteSent'
        | 'askForRating'
        | 'rated'
        | 'fail';
    }
  | { type: 'type'; note: string };

export const initialFeedbackState: FeedbackState = {
  step: 'question',
  isVisible: false,
  hasError: false,
  isSending: false,
  note: '',
};

export function feedbackReducer(state: FeedbackState, action: FeedbackAction): FeedbackState {
  switch (action.type) {
    case 'show':
      return { ...state, isVisible: true };
    case 'hide':
      return { ...state, isVisible: false };
    case 'like':
      return { ...state, step: 'rating' };
    case 'dislike':
      return { ...state, step: 'sorry' };
    case 'writeNote':
      return { ...state, step: 'input' };
    case 'type':
      return { ...state, note: action.note };
    case 'sendNote':
      return { ...state, isSending: true };
    // Doesn't set `isVisible`: the customer may have closed the prompt while the note was sent.
    case 'noteSent':
      return { ...state, step: 'thankyou', isSending: false };
    // The store's own dialog takes its place.
    case 'askForRating':
      return { ...state, isVisible: false };
    case 'rated':
      return { ...state, step: 'thankyou', isVisible: true };
    case 'fail':
      return { ...state, step: 'error', isSending: false, hasError: true };
  }
}
