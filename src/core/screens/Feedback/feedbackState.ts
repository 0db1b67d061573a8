/** The steps of the feedback prompt. */
export const FEEDBACK_STEPS = {
  question: 'question',
  sorry: 'sorry',
  input: 'input',
  thankyou: 'thankyou',
  rating: 'rating',
  error: 'error',
} as const;
export type FeedbackStep = keyof typeof FEEDBACK_STEPS;

export const FEEDBACK_ACTIONS = {
  happy: 'happy',
  neutral: 'neutral',
  sad: 'sad',
  ratingInit: 'ratingInit',
  ratingSuccess: 'ratingSuccess',
  leaveFeedback: 'leaveFeedback',
  feedbackInit: 'feedbackInit',
  feedbackSuccess: 'feedbackSuccess',
  error: 'error',
  feedbackValueChange: 'feedbackValueChange',
  showModal: 'showModal',
  hideModal: 'hideModal',
} as const;

export type FeedbackAction =
  | { type: Exclude<keyof typeof FEEDBACK_ACTIONS, 'feedbackValueChange'> }
  | { type: 'feedbackValueChange'; text: string };

interface FeedbackState {
  step: FeedbackStep;
  isVisible: boolean;
  /** True if a note or a rating couldn't be sent. The prompt is shown again after a later launch. */
  hasError: boolean;
  /** True while the note is being sent. */
  isLoading: boolean;
  /** The note as typed. */
  feedbackValue: string;
}

export const initialFeedbackState: FeedbackState = {
  step: 'question',
  isVisible: false,
  hasError: false,
  isLoading: false,
  feedbackValue: '',
};

export function feedbackReducer(state: FeedbackState, action: FeedbackAction): FeedbackState {
  switch (action.type) {
    case 'showModal':
      return { ...state, isVisible: true };
    case 'hideModal':
      return { ...state, isVisible: false };
    case 'happy':
      return { ...state, step: 'rating' };
    case 'neutral':
    case 'sad':
      return { ...state, step: 'sorry' };
    case 'leaveFeedback':
      return { ...state, step: 'input' };
    case 'feedbackValueChange':
      return { ...state, feedbackValue: action.text };
    case 'feedbackInit':
      return { ...state, isLoading: true };
    // Don't set `isVisible`: this would reopen a prompt that the customer closed while the note was being sent.
    case 'feedbackSuccess':
      return { ...state, step: 'thankyou', isLoading: false };
    // The system's rating dialog replaces the prompt.
    case 'ratingInit':
      return { ...state, isVisible: false };
    case 'ratingSuccess':
      return { ...state, step: 'thankyou', isVisible: true };
    case 'error':
      return { ...state, step: 'error', isLoading: false, hasError: true };
  }
}
