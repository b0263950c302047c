type Recording = { content: Blob; extension: string };

const STYLES = `
  .camera { width: 100vw; height: 100dvh; max-width: none; max-height: none; padding: 0; border: 0; background: #000; }
  .camera video { width: 100%; height: 100%; object-fit: contain; }
  .camera button { position: absolute; border: 0; border-radius: 50%; cursor: pointer; }
  .camera .shutter { bottom: 32px; left: calc(50% - 36px); width: 72px; height: 72px; background: #fff;
    box-shadow: 0 0 0 4px #000, 0 0 0 7px #fff; }
  .camera .shutter.recording { background: #e02020; }
  .camera .close { top: 16px; right: 16px; width: 44px; height: 44px; background: #0008; color: #fff;
    font: 28px/44px sans-serif; }
`;

const makeButton = (className: string, label: string) => {
  const button = document.createElement('button');
  button.className = className;
  button.ariaLabel = label;
  return button;
};

const openViewfinder = async (stream: MediaStream) => {
  const dialog = document.createElement('dialog');
  dialog.className = 'camera';
  const styles = document.createElement('style');
  styles.textContent = STYLES;
  const video = document.createElement('video');
  video.muted = true;
  video.playsInline = true;
  video.srcObject = stream;
  const shutter = makeButton('shutter', 'Capture');
  const close = makeButton('close', 'Close');
  close.textContent = '×';
  close.onclick = () => dialog.close();
  dialog.append(styles, video, shutter, close);
  document.body.append(dialog);
  dialog.showModal();
  await video.play();
  return { dialog, video, shutter };
};

const takePhoto = (video: HTMLVideoElement) =>
  new Promise<Recording | null>(resolve => {
    const canvas = document.createElement('canvas');
    canvas.width = video.videoWidth;
    canvas.height = video.videoHeight;
    canvas.getContext('2d')?.drawImage(video, 0, 0);
    canvas.toBlob(content => resolve(content && { content, extension: 'jpg' }), 'image/jpeg', 0.9);
  });

/** Records until `stop` is called or the time limit is reached. */
export const recordVideo = (stream: MediaStream, seconds: number) => {
  // Phones cannot all play WebM, the default.
  const mimeType = MediaRecorder.isTypeSupported('video/mp4') ? 'video/mp4' : undefined;
  const recorder = new MediaRecorder(stream, { mimeType });
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => pieces.push(data);
  const recording = new Promise<Recording>(resolve => {
    recorder.onstop = () => {
      // Firefox has cleared the type by now.
      const type = recorder.mimeType.split(';')[0] || 'video/webm';
      resolve({ content: new Blob(pieces, { type }), extension: type.slice('video/'.length) });
    };
  });
  const stop = () => {
    if (recorder.state === 'recording') recorder.stop();
  };
  recorder.start();
  if (Number.isFinite(seconds)) setTimeout(stop, seconds * 1000);
  return { recording, stop };
};

/** Shows a camera preview over the page. Resolves null if the user closes it. */
export const capture = async (
  mediaType: 'photo' | 'video',
  seconds = Infinity,
): Promise<Recording | null> => {
  const isVideo = mediaType === 'video';
  const stream = await navigator.mediaDevices.getUserMedia({ video: true, audio: isVideo });
  const { dialog, video, shutter } = await openViewfinder(stream);
  try {
    return await new Promise<Recording | null>((resolve, reject) => {
      dialog.onclose = () => resolve(null);
      // It may have been closed before the stream started.
      if (!dialog.open) resolve(null);
      shutter.onclick = () => {
        if (!isVideo) {
          takePhoto(video).then(resolve, reject);
          return;
        }
        const { recording, stop } = recordVideo(stream, seconds);
        shutter.classList.add('recording');
        shutter.onclick = stop;
        recording.then(resolve, reject);
      };
    });
  } finally {
    stream.getTracks().forEach(track => track.stop());
    dialog.remove();
  }
};
