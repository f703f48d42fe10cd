import { Asset } from 'expo-asset';

const draw = (width: number, height: number, shapes: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${shapes}</svg>`,
  )}`;

export const picture = draw(
  800,
  400,
  '<rect width="800" height="400" fill="#8fb8de"/><circle cx="620" cy="110" r="60" fill="#ffe08a"/>' +
    '<path d="M0 400 250 140 430 320 560 210 800 400z" fill="#3f6f5f"/>',
);

export const portrait = draw(
  300,
  300,
  '<rect width="300" height="300" fill="#e9c9a8"/><circle cx="150" cy="120" r="60" fill="#7a4b32"/>' +
    '<ellipse cx="150" cy="290" rx="110" ry="90" fill="#35506b"/>',
);

export const clip = Asset.fromModule(require('./clip.webm') as number).uri;

/** Loaded by URL, so that a journey can delay it. */
export const late = new URL(
  `${Asset.fromModule(require('../resources/placeholder-1600x800.png') as number).uri}?late`,
  location.href,
).href;
