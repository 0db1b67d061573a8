import { createAction } from '@reduxjs/toolkit';

/**
 * Dispatched on sign-out. Every slice with customer data must reset on this action; otherwise the next customer on this
 * device sees the previous customer's data.
 */
export const customerLeft = createAction('customerLeft');
