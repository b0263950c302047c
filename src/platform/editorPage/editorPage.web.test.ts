import { editorPage } from './page';

type EditorWindow = Window & { triggerEvent?: (type: string, payload: object) => void };

const FRAME = '<iframe title="Film" src="https://a.example/film?a=1&amp;b=2" allowfullscreen=""></iframe>';

/** Opens the editor on a text. Returns its content, and the text that it reports after a change. */
function edit(defaultValue: string) {
  const host: EditorWindow | null = document.body.appendChild(document.createElement('iframe')).contentWindow;
  if (!host) throw new Error('The frame has no window');
  const postMessage = jest.fn<void, [string]>();
  Object.assign(host, { ReactNativeWebView: { postMessage } });
  host.document.write(editorPage);
  host.triggerEvent?.('INIT', {
    options: { language: 'en_us', placeholderText: '', toolbarButtons: [] },
    defaultValue,
  });
  const root = host.document.getElementById('editor')!;
  const change = async (apply: (root: HTMLElement) => void): Promise<string> => {
    apply(root);
    await new Promise(resolve => setTimeout(resolve));
    return JSON.parse(postMessage.mock.lastCall?.[0] ?? '').obj.text;
  };
  return { root, change };
}

it('keeps the frames of a message without loading them', async () => {
  const { root, change } = edit(`<p>Look</p><p>${FRAME}</p><iframe src="javascript:bad()"></iframe>`);
  expect(root.querySelector('iframe')).toBeNull();
  expect(await change(editor => editor.querySelector('p')!.append(' here'))).toBe(
    `<p>Look here</p><p>${FRAME}</p>`,
  );
  expect(await change(editor => editor.querySelector('p')!.remove())).toBe(`<p>${FRAME}</p>`);
  expect(await change(editor => editor.querySelector('img')!.remove())).toBe('');
});
