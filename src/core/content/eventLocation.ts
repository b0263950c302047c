/**
 * Joins the non-empty parts: "Paris" and "B2" give "Paris - B2".
 */
export const formatEventLocation = (location?: string | null, room?: string | null) =>
  [location, room].filter(Boolean).join(' - ') || undefined;
