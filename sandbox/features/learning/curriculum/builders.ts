import type { Module, Step, StepKind } from '../types';

export const picture = (name: string) => `{{origin}}/storage/pictures/${name}.jpg`;

export const step = (id: number, kind: StepKind, title: string, uploadType?: string): Step => ({
  id,
  kind,
  title,
  uploadType,
});

export const online = (id: number, title: string, steps: Step[]): Module => ({
  id,
  title,
  type: 'online',
  steps,
});

export const classroom = (id: number, title: string): Module => ({ id, title, type: 'physical', steps: [] });

export const paragraphs = (...texts: string[]) => texts.map(text => `<p>${text}</p>`).join('');

export const bullets = (...items: string[]) => `<ul>${items.map(item => `<li>${item}</li>`).join('')}</ul>`;
