export const GREETING_FLAGS = { loading: 'BOT_GREETING_LOADING', error: 'BOT_GREETING_ERROR' } as const;
export const MESSAGE_FLAGS = { loading: 'BOT_MESSAGE_LOADING', unsentText: 'BOT_MESSAGE_ERROR' } as const;
