import { setTimeout as wait } from 'node:timers/promises';

import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { getEnvSettings } from '#/core/config/envSettings';
import { NavigationService } from '#/core/navigation/NavigationService';
import { clearStore } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { downloadLegalDocument } from '#/modules/legalDocuments';

import { Reply } from '../../../sandbox/http/reply';
import { layOutWindow } from '../../../tests/unit/layOutWindow';
import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import {
  clearUnreadAndUnseenMessage,
  endOfBotConversationAction,
  sendMessage,
  storeMessage,
  subscribeToNewMessages,
  triggerGreeting,
} from './actions';
import { normalizeBotToChatMessage } from './formatters';
import { botSagas } from './sagas';
import { releaseClient, subscribe } from './sagas/connection';

Object.assign(globalThis, { WebSocket: jest.requireActual('../../../node_modules/ws/index.js') });

const sandbox = startTestSandbox();
const warn = jest.spyOn(console, 'warn').mockImplementation();
beforeEach(() => warn.mockClear());

const TOKENS = '/v3/directline/tokens/generate';
const CONVERSATIONS = '/v3/directline/conversations';
const failure = (status: number) => new Reply('{"error":{}}', 'application/json', status);

const posted = () =>
  sandbox.control
    .requests(`${CONVERSATIONS}/`)
    .filter(({ method, status }) => method === 'POST' && status === 200)
    .map(({ body }) => body);
const untilStreams = (count: number) =>
  waitFor(() => expect(sandbox.control.countCoachStreams('learner')).toBe(count));

const startCoach = async () => {
  const app = await startSignedIn({ watchers: botSagas });
  const bot = () => app.store.getState().bot;
  const texts = () => bot().messages.map(({ text }) => text);
  return {
    ...app,
    bot,
    texts,
    subscribe: () => app.run(subscribe).result,
    /** Connects, and waits until the coach has said the text. */
    hear: async (text: string) => {
      app.store.dispatch(subscribeToNewMessages());
      await waitFor(() => expect(posted()).toHaveLength(1));
      sandbox.control.sendCoachMessage('learner', text);
      await waitFor(() => expect(texts()).toContain(text));
    },
  };
};

/** Simulates a restart: closes the connection and keeps the store. */
const quit = async () => {
  releaseClient()?.end();
  await untilStreams(0);
};

describe('the conversation', () => {
  it("starts once, announces the learner and counts only the coach's messages", async () => {
    const { store, bot, texts } = await startCoach();
    store.dispatch(subscribeToNewMessages());
    store.dispatch(sendMessage('Good morning'));
    await waitFor(() => expect(texts()).toEqual([expect.stringContaining('still learning'), 'Good morning']));
    expect(bot().unreadMessage).toBe(1);
    expect(sandbox.control.requests(TOKENS)).toHaveLength(1);
    await waitFor(() =>
      expect(posted()).toContainEqual({
        type: 'event',
        name: 'webchat/connected',
        from: { id: 'o_42', name: 'learner', role: 'user' },
        locale: 'en-US',
        channelData: {
          oauthAccessToken: store.getState().authentication.accessToken,
          clientTimestamp: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
        },
      }),
    );
  });

  it('catches up after a dropped stream without repeating anything', async () => {
    const { bot, texts, hear } = await startCoach();
    await hear('One');
    sandbox.control.dropConnections('learner');
    sandbox.control.sendCoachMessage('learner', 'Two');
    await waitFor(() => expect(texts()).toEqual(['Two', 'One']));
    expect(bot().unreadMessage).toBe(2);
    expect(sandbox.control.requests(CONVERSATIONS).map(({ query }) => query)).toContainEqual({
      watermark: '2',
    });
  });

  it('is resumed when something is unread, and replaced when nothing is', async () => {
    const app = await startCoach();
    await app.hear('One');
    const { conversationId } = app.bot();
    await quit();
    sandbox.control.sendCoachMessage('learner', 'Two');
    await app.subscribe();
    expect(app.bot()).toMatchObject({ conversationId, unseenMessage: 2, unreadMessage: 0 });
    sandbox.control.sendCoachMessage('learner', 'Three');
    await waitFor(() => expect(app.texts()).toEqual(['Three', 'Two', 'One']));

    await quit();
    await app.subscribe();
    expect(app.bot()).toMatchObject({ conversationId, unseenMessage: 3, unreadMessage: 0 });

    app.store.dispatch(clearUnreadAndUnseenMessage());
    await app.subscribe();
    expect(app.texts()).toEqual([]);
    expect(app.bot().conversationId).not.toBe(conversationId);
    await waitFor(() => expect(posted().length).toBeGreaterThan(2));
    await untilStreams(1);
  });

  it('keeps its history through an offline start, and connects with the next post', async () => {
    const app = await startCoach();
    await app.hear('One');
    await quit();
    sandbox.control.disturb({ path: '/v3/directline', drop: true, times: 3 });
    await app.subscribe();
    expect(app.texts()).toEqual(['One']);
    app.store.dispatch(sendMessage('Back again'));
    await waitFor(() => expect(app.texts()).toEqual([expect.any(String), 'Back again', 'One']));
  });

  it('continues after a rejected request if its token is valid, and restarts otherwise', async () => {
    const { store, bot, texts, hear } = await startCoach();
    await hear('One');
    const { conversationId } = bot();
    sandbox.control.disturb({ path: CONVERSATIONS, method: 'POST', reply: failure(403) });
    store.dispatch(sendMessage('Refused'));
    await waitFor(() => expect(posted()).toHaveLength(2));
    sandbox.control.sendCoachMessage('learner', 'Two');
    await waitFor(() => expect(texts()).toEqual(['Two', 'One']));
    expect(bot().conversationId).toBe(conversationId);

    sandbox.control.expireCoachTokens('learner');
    sandbox.control.dropConnections('learner');
    await waitFor(() => expect(bot().conversationId).not.toBe(conversationId));
    expect(bot()).toMatchObject({ messages: [], unreadMessage: 0, unseenMessage: 0 });
    await untilStreams(1);
  });

  it('sends nothing without the secret', async () => {
    const app = await startCoach();
    const secret = jest.replaceProperty(getEnvSettings(), 'SECRET_BOT_KEY', '');
    await app.subscribe();
    secret.restore();
    expect(sandbox.control.requests('/v3')).toEqual([]);
    expect(warn).toHaveBeenCalledWith('Error in createNewDirectlineConversation', expect.any(String));
  });
});

describe('signing out', () => {
  it.each(['online', 'offline', 'failing', 'without ending'])('closes the stream: %s', async how => {
    const { store, bot, hear } = await startCoach();
    await hear('One');
    if (how === 'offline') store.dispatch(storeConnectionState(false));
    if (how === 'failing') sandbox.control.disturb({ path: CONVERSATIONS, reply: failure(502) });
    if (how !== 'without ending') store.dispatch(endOfBotConversationAction());
    store.dispatch(clearStore());
    sandbox.control.sendCoachMessage('learner', 'Too late');
    store.dispatch(triggerGreeting());
    await untilStreams(0);

    const ending = { type: 'endOfConversation', from: { id: 'o_42' } };
    expect(posted().slice(1)).toMatchObject(how === 'online' ? [ending] : []);
    expect(bot()).toMatchObject({ messages: [], conversationId: null });
    expect(sandbox.control.requests(TOKENS)).toHaveLength(1);
  });

  it('cancels a running set-up', async () => {
    const { store, bot } = await startCoach();
    sandbox.control.disturb({ path: TOKENS, delay: 50 });
    store.dispatch(subscribeToNewMessages());
    store.dispatch(endOfBotConversationAction());
    store.dispatch(clearStore());
    await waitFor(() => expect(sandbox.control.requests(TOKENS)[0]?.status).toBe(200));
    await new Promise(resolve => setTimeout(resolve, 100));
    expect(bot().token).toBeNull();
    expect(sandbox.control.requests(CONVERSATIONS)).toEqual([]);
  });
});

describe('the chat', () => {
  const openChat = async () => {
    const coach = await startCoach();
    const app = renderNavigator(coach);
    await app.open('Bot');
    await screen.findByText('What can I do for you today?');
    return { ...coach, ...app };
  };
  const press = async (name: string | RegExp) => fireEvent.press(await screen.findByRole('button', { name }));
  /** Late enough not to count as a double tap. */
  const pickReply = async (name: string) => {
    await wait(500);
    await press(name);
  };
  const field = () => screen.getByPlaceholderText('Write your message...');

  it('greets, sends the value of a quick reply, and opens what the coach suggests', async () => {
    const { bot, sent, currentRoute } = await openChat();
    await waitFor(() => expect(bot().unreadMessage).toBe(0));
    await pickReply('MY DOCUMENTS');
    await screen.findByText('Show me my documents');
    await press(/Invitation to a classroom session/);
    expect(sent(downloadLegalDocument)).toEqual([downloadLegalDocument(8001)]);

    await pickReply('MY TRAININGS');
    await press(/Fitting a boot/);
    expect(currentRoute()).toMatchObject({
      name: 'Training',
      params: { title: 'Fitting a boot', trainingId: 101 },
    });
    expect(sent(triggerGreeting)).toHaveLength(1);
    expect(bot().messages.filter(({ text, attachment }) => !text && !attachment).length).toBeLessThan(2);
  });

  it('offers only the newest quick replies, until the learner writes', async () => {
    const { store } = await openChat();
    const say = (userId: string, text: string, ...titles: string[]) => {
      const actions = titles.map(title => ({ title }));
      const activity = {
        type: 'message',
        id: text,
        from: { id: userId },
        text,
        suggestedActions: { actions },
      };
      act(() => store.dispatch(storeMessage(normalizeBotToChatMessage(activity))));
    };
    const count = (name: string) => screen.queryAllByRole('button', { name }).length;
    say('coach', 'Shall I register you?', 'Yes');
    say('coach', 'Your session begins soon');
    expect([count('MY DOCUMENTS'), count('YES')]).toEqual([0, 1]);
    say('o_42', 'Later');
    expect(count('YES')).toBe(0);
  });

  it('scrolls on tablets also from beside the messages', async () => {
    await openChat();
    const find = await layOutWindow(1194, 834);
    expect(find(({ props }, { width }) => props.inverted && width === 1194)).toHaveLength(1);
  });

  it('offers another try when the coach cannot be reached', async () => {
    const coach = await startCoach();
    sandbox.control.disturb({ path: TOKENS, reply: failure(502) });
    await renderNavigator(coach).open('Bot');
    await press('Retry');
    await screen.findByText('What can I do for you today?');
  });

  it('greets once it is back online, and again when an expired conversation is replaced', async () => {
    const coach = await startCoach();
    coach.store.dispatch(storeConnectionState(false));
    await renderNavigator(coach).open('Bot');
    await screen.findByText('No Internet connection');
    await act(() => coach.store.dispatch(storeConnectionState(true)));
    await screen.findByText('What can I do for you today?');

    const { conversationId } = coach.bot();
    sandbox.control.expireCoachTokens('learner');
    sandbox.control.dropConnections('learner');
    await waitFor(() => expect(coach.bot().conversationId).not.toBe(conversationId));
    await waitFor(() => expect(coach.texts()).toContain('What can I do for you today?'));
  });

  it("does not greet when the learner's own message starts the new conversation", async () => {
    const { bot, texts } = await openChat();
    await waitFor(() => expect(bot().unreadMessage).toBe(0));
    await quit();
    await pickReply('MY DOCUMENTS');
    await screen.findByText('This is your latest document:');
    await pickReply('MY TRAININGS');
    await screen.findByText('Here is what you are working on:');
    expect(texts()).not.toContain('What can I do for you today?');
  });

  it('sends the last word as iOS has corrected it', async () => {
    await openChat();
    fireEvent.changeText(field(), 'Helo');
    fireEvent(field(), 'submitEditing', { nativeEvent: { text: 'Hello' } });
    await screen.findByText('Hello');
    expect(field().props.value).toBe('');
  });

  it('keeps a text that could not be sent', async () => {
    const { store, toasts } = await openChat();
    await waitFor(() => expect(posted()).toHaveLength(2));
    store.dispatch(storeConnectionState(false));
    fireEvent.changeText(field(), 'Anyone there?');
    await press('Send');
    expect(toasts).toEqual(['No Internet connection']);
    expect(field().props.value).toBe('Anyone there?');

    store.dispatch(storeConnectionState(true));
    sandbox.control.disturb({ path: CONVERSATIONS, reply: failure(502) });
    await press('Send');
    await waitFor(() => expect(toasts).toEqual([expect.any(String), expect.stringMatching(/went wrong/)]));
    await waitFor(() => expect(field().props.value).toBe('Anyone there?'));

    await press('Send');
    await screen.findByText('Anyone there?');
    expect(field().props.value).toBe('');
  });

  it('gives a text back, once, if its post fails after the chat was left', async () => {
    const { open, toasts } = await openChat();
    await waitFor(() => expect(posted()).toHaveLength(2));
    const release = sandbox.control.hold({ path: CONVERSATIONS, reply: failure(502) });
    fireEvent.changeText(field(), 'Anyone there?');
    await press('Send');
    act(() => NavigationService.goBack());
    release();
    await waitFor(() => expect(toasts).toHaveLength(1));

    for (const text of ['Anyone there?', '']) {
      await open('Bot');
      expect(field().props.value).toBe(text);
      act(() => NavigationService.goBack());
    }
  });

  it('ignores a quick reply while one is being posted', async () => {
    await openChat();
    await waitFor(() => expect(posted()).toHaveLength(2));
    const release = sandbox.control.hold({ path: CONVERSATIONS });
    await pickReply('MY DOCUMENTS');
    await pickReply('MY DOCUMENTS');
    release();
    await screen.findByText('This is your latest document:');
    expect(posted().slice(2)).toMatchObject([{ type: 'message' }]);
  });
});

it.each([
  [
    { backendData: { action: 'training_registration_notification', trainingId: 1, itemTitle: 'Knots' } },
    { attachmentType: 'training', id: 1, title: 'Knots' },
  ],
  [
    {
      type: 'remind_training_user_progress',
      backendData: { trainingId: 1, itemTitle: 'Knots', trainingProgress: 9 },
    },
    { attachmentType: 'training', id: 1, title: 'Knots', progress: 9 },
  ],
  [{ type: 'get_documents', backendData: { id: 1 } }, undefined],
  [{ type: 'get_trainings' }, undefined],
  [
    {
      type: 'user_statistics_notification',
      backendData: {
        anyLastWeekStatistics: true,
        finishedTrainingsCount: 3,
        quizAndExamsSuccessRate: 0,
        timeSpentOnTrainings: { spentHours: 2, spentMinutes: 15 },
        userExperiencePoints: 0,
      },
    },
    {
      attachmentType: 'userstatistics',
      anyLastWeekStatistics: {
        data: [
          { value: 3, title: 'trainings finished' },
          { value: '2h15', title: 'spent on trainings' },
        ],
      },
    },
  ],
])('reads the card %j', (customData, attachment) => {
  const activity = { type: 'message', attachments: [{ content: { customData } }] };
  expect(normalizeBotToChatMessage(activity).attachment).toEqual(attachment);
});
