export const GREETING_FLAGS = { loading: 'BOT_GREETING_LOADING', error: 'BOT_GREETING_ERROR' } as const;
