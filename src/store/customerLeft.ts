import { createAction } from '@reduxjs/toolkit';

/**
 * Whoever was signed in is so no longer. Each slot that holds something of a customer's answers it:
 * what one forgets, the next customer on this device finds.
 */
export const customerLeft = createAction('customerLeft');
