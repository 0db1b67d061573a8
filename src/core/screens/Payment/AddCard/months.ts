/** "01" to "12". */
export const months = Array.from({ length: 12 }, (_, index) => String(index + 1).padStart(2, '0'));
