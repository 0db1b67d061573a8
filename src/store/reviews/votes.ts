import { type ActionReducerMapBuilder, createAsyncThunk } from '@reduxjs/toolkit';

import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { BAZAAR_VOICE_FEEDBACK } from '@/constants/reviews';
import { postBazaarVoiceFeedback, type Vote } from '@/services/reviews/reviews';

import type { RootState } from '..';
import { isUnderWay, takeAnswers } from '../requests';
import type { ReviewsState } from './slice';

/** What was said on this device about reviews, by their ids. */
export type Votes = Record<string, { isHelpful?: boolean; isInappropriate?: boolean }>;

const FLAGS = {
  [BAZAAR_VOICE_FEEDBACK.HELPFULNESS]: 'isHelpful',
  [BAZAAR_VOICE_FEEDBACK.INAPPROPRIATE]: 'isInappropriate',
} as const;

const readVotes = async () => (await localStorage.getItem<Votes>(StorageKeys.BazaarVoiceFeedbackData)) ?? {};

/** The stored record is read and changed by one after the other, so that no vote is lost. */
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

/** Says that a review helps, or that it is out of place. A failure stays silent: the button can be pressed again. */
export const submitBazaarVoiceFeedback = createAsyncThunk<void, VoteRequest, { state: RootState }>(
  'PDP/Reviews/submitBazaarVoiceFeedback',
  async ({ contentId: id, feedBackType: vote }, { getState }) => {
    const { customerID } = getState().userProfile;
    await postBazaarVoiceFeedback(id, vote);
    // A sign-out meanwhile has emptied the device: the next customer would find the vote as their own.
    if (customerID && getState().userProfile.customerID !== customerID) return;
    await saveVote(id, vote);
  },
  { condition: (request, { getState }) => !isUnderWay(getState().reviews, voteOf(request)) },
);

export function takeVoteAnswers(builder: ActionReducerMapBuilder<ReviewsState>): void {
  takeAnswers(builder, loadVotes, {
    answered: (state, { payload }) => {
      state.votes = payload;
    },
  });
  takeAnswers(builder, submitBazaarVoiceFeedback, {
    kind: voteOf,
    status: 'status',
    answered: ({ votes }, { meta: { arg } }) => {
      votes[arg.contentId] = { ...votes[arg.contentId], [FLAGS[arg.feedBackType]]: true };
    },
  });
}
