import { type ActionReducerMapBuilder, createAsyncThunk } from '@reduxjs/toolkit';

import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { BAZAAR_VOICE_FEEDBACK } from '@/constants/reviews';
import { postBazaarVoiceFeedback, type Vote } from '@/services/reviews/reviews';

import type { RootState } from '..';
import { handleResponses, hasPendingRequest } from '../requests';
import type { ReviewsState } from './slice';

/** Votes given on this device, by review id. */
export type Votes = Record<string, { isHelpful?: boolean; isInappropriate?: boolean }>;

const FLAGS = {
  [BAZAAR_VOICE_FEEDBACK.HELPFULNESS]: 'isHelpful',
  [BAZAAR_VOICE_FEEDBACK.INAPPROPRIATE]: 'isInappropriate',
} as const;

const readVotes = async () => (await localStorage.getItem<Votes>(StorageKeys.BazaarVoiceFeedbackData)) ?? {};

/** Writes run one after the other: simultaneous ones would overwrite each other's votes. */
let lastWrite: Promise<unknown> = Promise.resolve();
function saveVote(id: string, vote: Vote): Promise<void> {
  const write = lastWrite.then(async () => {
    const votes = await readVotes();
    await localStorage.setItem(StorageKeys.BazaarVoiceFeedbackData, {
      ...votes,
      [id]: { ...votes[id], [FLAGS[vote]]: true },
    });
  });
  lastWrite = write.catch(() => undefined);
  return write;
}

export const loadVotes = createAsyncThunk<Votes>('PDP/Reviews/loadVotes', () => lastWrite.then(readVotes));

interface VoteRequest {
  contentId: string;
  feedBackType: Vote;
}
const voteOf = ({ contentId: id, feedBackType: vote }: VoteRequest) => `${vote} ${id}`;

/** Marks a review as helpful or inappropriate. Shows no error on failure: the customer can press the button again. */
export const submitBazaarVoiceFeedback = createAsyncThunk<void, VoteRequest, { state: RootState }>(
  'PDP/Reviews/submitBazaarVoiceFeedback',
  async ({ contentId: id, feedBackType: vote }, { getState }) => {
    const { customerID } = getState().userProfile;
    await postBazaarVoiceFeedback(id, vote);
    // After a sign-out, don't store the vote: the next customer on this device would see it as their own.
    if (customerID && getState().userProfile.customerID !== customerID) return;
    await saveVote(id, vote);
  },
  { condition: (request, { getState }) => !hasPendingRequest(getState().reviews, voteOf(request)) },
);

export function handleVoteResponses(builder: ActionReducerMapBuilder<ReviewsState>): void {
  handleResponses(builder, loadVotes, {
    answered: (state, { payload }) => {
      state.votes = payload;
    },
  });
  handleResponses(builder, submitBazaarVoiceFeedback, {
    kind: voteOf,
    status: 'status',
    answered: ({ votes }, { meta: { arg } }) => {
      votes[arg.contentId] = { ...votes[arg.contentId], [FLAGS[arg.feedBackType]]: true };
    },
  });
}
