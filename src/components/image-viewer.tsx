import { useState, type ComponentType, type ReactNode } from 'react';

import type { MediaItem } from '#/rules/records/media';

import { ImageViewer } from './image-gallery';
import { withSafeAreaProviders } from './layout';
import { OverlayWindow } from './window';

export type ImageViewerInputs = {
  onImageOpenPress: (opening: { media: MediaItem[]; selectedIndex?: number }) => void;
  isImageOpen?: boolean;
};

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

// Without a provider in its window, phones would measure the safe area anew at each step of a swipe.
const ViewerInWindow = withSafeAreaProviders(ImageViewer);

// Not in `WithImageViewer`: React's compiler skips nested functions, and list rows would rerender.
function useImageViewer(): ImageViewerInputs & { viewer: ReactNode } {
  const [open, setOpen] = useState<{ media: MediaItem[]; selectedIndex: number } | null>(null);
  const close = () => setOpen(null);
  return {
    isImageOpen: open !== null,
    onImageOpenPress: ({ media, selectedIndex = 0 }) => setOpen({ media, selectedIndex }),
    viewer: open && (
      <OverlayWindow onClose={close}>
        <ViewerInWindow data={open.media} initialIndex={open.selectedIndex} onClose={close} />
      </OverlayWindow>
    ),
  };
}
