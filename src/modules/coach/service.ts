import { sendRequest } from '#/core/api/http';
import { getEnvSettings } from '#/core/config/envSettings';
import { settings } from '#/core/config/settings';
import { messageOf } from '#/core/errors';
import type { Activity, ActivitySet, Credentials } from '#/platform/directLine/types';

export const getDirectLineUrl = () => `${settings.chatbotUrl}/v3/directline`;

/** Resolves to undefined on failure. A refusal's JSON is returned like any other, so every field is optional. */
const request = async <Body>(method: string, path: string, credential: string, body?: object) => {
  try {
    if (!credential) throw new Error('The setting "SECRET_BOT_KEY" is missing in this build');
    const { text } = await sendRequest(getDirectLineUrl() + path, {
      method,
      headers: { Authorization: `Bearer ${credential}`, 'Content-Type': 'application/json' },
      body: body && JSON.stringify(body),
    });
    const response: Partial<Body> | null = JSON.parse(text);
    return response ?? undefined;
  } catch (error) {
    console.warn('Error in createNewDirectlineConversation', messageOf(error));
    return undefined;
  }
};

const conversationPath = (id: string) => `/conversations/${encodeURIComponent(id)}`;

export const createNewDirectlineConversation = (body: { user: Activity['from'] }) =>
  request<Credentials>('POST', '/tokens/generate', getEnvSettings().SECRET_BOT_KEY, body);

export const getMessagesFromBotServer = (conversationId: string) =>
  request<ActivitySet>(
    'GET',
    `${conversationPath(conversationId)}/activities`,
    getEnvSettings().SECRET_BOT_KEY,
  );

/** Resolves to a valid token for the conversation, or to undefined if the service doesn't accept this one. */
export const checkToken = async (conversationId: string, token: string) => {
  type Conversation = ActivitySet & { token: string; streamUrl: string };
  const conversation = await request<Conversation>('GET', conversationPath(conversationId), token);
  return conversation?.streamUrl || conversation?.activities ? (conversation.token ?? token) : undefined;
};
