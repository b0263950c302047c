/** Generates the native projects from the configuration in a folder of their own, to see that it can be done. */
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { join, resolve } from 'node:path';

const directory = resolve('build/native');

const copies = ['package.json', 'app.config.ts', 'tsconfig.json', '.env', 'src/images', 'plugins'];

const expected: [file: string, ...contents: string[]][] = [
  ['android/app/src/main/AndroidManifest.xml', 'android.permission.CAMERA', 'orvanta'],
  ['android/app/build.gradle', "applicationId 'com.telmarin.orvanta.learning'"],
  ['ios/Orvanta/Info.plist', 'NSCameraUsageDescription', 'orvanta'],
];

rmSync(directory, { recursive: true, force: true });
mkdirSync(join(directory, 'src'), { recursive: true });
for (const path of copies.filter(existsSync)) cpSync(path, join(directory, path), { recursive: true });
symlinkSync(resolve('node_modules'), join(directory, 'node_modules'));

execFileSync('npx', ['expo', 'prebuild', '--no-install', '--platform', 'all'], {
  cwd: directory,
  stdio: 'inherit',
  env: { ...process.env, CI: '1' },
});

for (const [file, ...contents] of expected) {
  const text = readFileSync(join(directory, file), 'utf8');
  const missing = contents.filter(content => !text.includes(content));
  if (missing.length > 0) throw new Error(`${file} lacks ${missing.join(', ')}`);
}
