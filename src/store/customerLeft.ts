import { createAction } from '@reduxjs/toolkit';

/**
 * Dispatched on sign-out. Every slot with customer data must handle it and reset; otherwise the next
 * customer on this device sees the previous one's data.
 */
export const customerLeft = createAction('customerLeft');
