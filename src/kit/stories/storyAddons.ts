/** The panels below a story, in their order. */
export const storyAddons = ['Actions', 'Knobs', 'Notes'] as const;

export type StoryAddon = (typeof storyAddons)[number];
