import { useState, type ComponentType, type ReactNode } from 'react';

import type { MediaItem } from '#/rules/records/media';

import { ImageViewer } from './image-gallery';
import { OverlayWindow } from './window';

export type ImageViewerInputs = {
  onImageOpenPress: (opening: { media: MediaItem[]; selectedIndex?: number }) => void;
  /** The viewer covers the whole screen. */
  isImageOpen?: boolean;
};

/** Lets a component show pictures and videos on the whole screen. */
export function withImageViewer<Props extends object>(Component: ComponentType<Props & ImageViewerInputs>) {
  return function WithImageViewer(props: Props) {
    const { viewer, ...inputs } = useImageViewer();
    return (
      <>
        <Component {...props} {...inputs} />
        {viewer}
      </>
    );
  };
}

// In a hook, since React's compiler skips nested functions: memoized inputs spare list rows a rerender.
function useImageViewer(): ImageViewerInputs & { viewer: ReactNode } {
  const [open, setOpen] = useState<{ media: MediaItem[]; selectedIndex: number } | null>(null);
  const close = () => setOpen(null);
  return {
    isImageOpen: open !== null,
    onImageOpenPress: ({ media, selectedIndex = 0 }) => setOpen({ media, selectedIndex }),
    viewer: open && (
      <OverlayWindow onClose={close}>
        <ImageViewer data={open.media} initialIndex={open.selectedIndex} onClose={close} />
      </OverlayWindow>
    ),
  };
}
