/** Topics of the contact form, as the contact request names them. */
export const HELP_WITH_OPTIONS = {
  NONE: 'none',
  MODIFY_EXISTING_ORDER: 'Modify an existing order',
  ORDER_ISSUE: 'order issue',
  RETURN_INQUIRY: 'return inquiry',
  REFUND_INQUIRY: 'refund inquiry',
  TRACKING_INQUIRY: 'tracking inquiry',
  FEEDBACK: 'feedback about my experience',
  OTHER: 'other',
} as const;
