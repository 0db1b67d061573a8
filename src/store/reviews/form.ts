import type { ActionReducerMapBuilder } from '@reduxjs/toolkit';

import type { ReviewsState } from './slice';

/** What the review form adds to the slot. */
export function takeFormAnswers(_builder: ActionReducerMapBuilder<ReviewsState>): void {}
