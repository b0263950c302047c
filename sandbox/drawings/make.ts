/**
 * Regenerates the images, videos, audio and documents in `storage/`: `npx tsx sandbox/drawings/make.ts`.
 * Needs rsvg-convert, ffmpeg, espeak-ng, pdftoppm and zip.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { STORAGE } from '../data/storage';
import { bannerSvg } from './banner';
import { covers, coverSvg } from './covers';
import { slides, slideSvg } from './film';
import { guide, guidePageSvg, guideText } from './guide';
import { pictures } from './pictures';

const scratch = mkdtempSync(join(tmpdir(), 'drawings-'));

const run = (program: string, ...args: string[]) =>
  execFileSync(program, args, { stdio: ['ignore', 'ignore', 'inherit'] });
const ffmpeg = (...args: string[]) => run('ffmpeg', '-v', 'error', '-y', ...args);
const stored = (path: string) => join(STORAGE, path);

const draw = (svg: string, path: string) => {
  const source = join(scratch, 'drawing.svg');
  const drawn = join(scratch, 'drawing.png');
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(source, svg);
  run('rsvg-convert', source, '-o', path.endsWith('.png') ? path : drawn);
  if (path.endsWith('.jpg')) ffmpeg('-i', drawn, '-q:v', '4', path);
};

const makePictures = () => {
  draw(bannerSvg, stored('pictures/tindral-banner.jpg'));
  for (const [path, svg] of Object.entries(pictures)) draw(svg, stored(path));
  for (const [name, cover] of Object.entries(covers)) draw(coverSvg(cover), stored(`pictures/${name}.jpg`));
  ffmpeg(
    '-i',
    stored('documents/store-plan.png'),
    '-vf',
    'scale=1024:-1',
    '-q:v',
    '4',
    stored('documents/store-plan.jpg'),
  );
};

const makeWordDocument = (path: string) => {
  const folder = join(scratch, 'docx');
  mkdirSync(join(folder, '_rels'), { recursive: true });
  mkdirSync(join(folder, 'word'));
  const paragraphs = guideText.split('\n\n').map(text => `<w:p><w:r><w:t>${text.trim()}</w:t></w:r></w:p>`);
  const main = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml';
  const schemas = 'http://schemas.openxmlformats.org';
  writeFileSync(
    join(folder, '[Content_Types].xml'),
    `<Types xmlns="${schemas}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/word/document.xml" ContentType="${main}"/></Types>`,
  );
  writeFileSync(
    join(folder, '_rels/.rels'),
    `<Relationships xmlns="${schemas}/package/2006/relationships"><Relationship Id="r1" Type="${schemas}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/></Relationships>`,
  );
  writeFileSync(
    join(folder, 'word/document.xml'),
    `<w:document xmlns:w="${schemas}/wordprocessingml/2006/main"><w:body>${paragraphs.join('')}</w:body></w:document>`,
  );
  rmSync(path, { force: true });
  execFileSync('zip', ['-q', '-r', '-X', path, '[Content_Types].xml', '_rels', 'word'], { cwd: folder });
};

const makeGuide = () => {
  const pages = guide.map((page, index) => {
    const source = join(scratch, `page-${index + 1}.svg`);
    writeFileSync(source, guidePageSvg(page, index + 1));
    return source;
  });
  const path = stored('documents/boot-fitting-guide');
  run('rsvg-convert', '-f', 'pdf', '-o', `${path}.pdf`, ...pages);
  run('pdftoppm', '-jpeg', '-r', '110', `${path}.pdf`, path);
  writeFileSync(`${path}.txt`, guideText);
  makeWordDocument(`${path}.docx`);
};

const speak = (text: string, path: string) => {
  const spoken = join(scratch, 'spoken.wav');
  run('espeak-ng', '-v', 'en-gb', '-s', '150', '-w', spoken, text);
  ffmpeg('-i', spoken, '-af', 'highpass=f=90,apad=pad_dur=0.6', '-ac', '1', '-b:a', '48k', path);
};

const makeVideo = () => {
  const scenes = slides.map((slide, index) => {
    const picture = join(scratch, `slide-${index}.png`);
    const sound = join(scratch, `slide-${index}.mp3`);
    const scene = join(scratch, `slide-${index}.mp4`);
    draw(slideSvg(slide), picture);
    speak(slide.spoken, sound);
    const zoom = "zoompan=z='1+0.0006*on':x='iw/2-iw/zoom/2':y='ih/2-ih/zoom/2':d=600:s=640x360:fps=25";
    ffmpeg(
      '-i',
      picture,
      '-i',
      sound,
      '-vf',
      `scale=2560:-1,${zoom}`,
      '-shortest',
      '-pix_fmt',
      'yuv420p',
      '-crf',
      '26',
      scene,
    );
    return scene;
  });
  const sceneList = join(scratch, 'scenes.txt');
  writeFileSync(sceneList, scenes.map(scene => `file '${scene}'`).join('\n'));
  const film = stored('videos/fitting-a-boot.mp4');
  ffmpeg(
    '-f',
    'concat',
    '-safe',
    '0',
    '-i',
    sceneList,
    '-crf',
    '30',
    '-g',
    '50',
    '-b:a',
    '48k',
    '-movflags',
    '+faststart',
    film,
  );
  ffmpeg(
    '-i',
    film,
    '-c:v',
    'libvpx-vp9',
    '-crf',
    '40',
    '-b:v',
    '0',
    '-b:a',
    '40k',
    stored('videos/fitting-a-boot.webm'),
  );
  const pieces = stored('videos/fitting-a-boot');
  mkdirSync(pieces, { recursive: true });
  const list = ['-hls_time', '4', '-hls_playlist_type', 'vod', '-hls_segment_type', 'fmp4'];
  // Players stall on a seek into a segment without sound, so the audio is padded to the film's length. The
  // gaps between scenes are filled first: the padding counts samples, and would run past the last frame.
  const codecs = ['-c:v', 'copy', '-af', 'aresample=async=1,apad=whole_dur=27.8', '-b:a', '48k'];
  ffmpeg('-i', film, ...codecs, ...list, join(pieces, 'stream.m3u8'));
  writeFileSync(
    stored('videos/fitting-a-boot.m3u8'),
    '#EXTM3U\n#EXT-X-STREAM-INF:BANDWIDTH=250000,RESOLUTION=640x360,CODECS="avc1.64001e,mp4a.40.2"\nfitting-a-boot/stream.m3u8\n',
  );
};

mkdirSync(stored('videos'), { recursive: true });
makePictures();
makeGuide();
makeVideo();
speak(
  'Listening to customers. Before you show anything, ask two questions. What are you planning to do? And what has let you down before? Then wait. The second answer is usually the one that matters.',
  stored('videos/listening-to-customers.mp3'),
);
rmSync(scratch, { recursive: true });
