import { useState, type ComponentType } from 'react';
import { Modal } from 'react-native';

import { ImageViewer } from './image-gallery';
import type { MediaItem } from './media';

export type ImageViewerInputs = {
  onImageOpenPress: (opening: { media: MediaItem[]; selectedIndex?: number }) => void;
};

/** Lets a component show pictures and videos on the whole screen. */
export function withImageViewer<Props extends object>(Component: ComponentType<Props & ImageViewerInputs>) {
  return function WithImageViewer(props: Props) {
    const [open, setOpen] = useState<{ media: MediaItem[]; selectedIndex: number } | null>(null);
    const close = () => setOpen(null);
    return (
      <>
        <Component
          {...props}
          onImageOpenPress={({ media, selectedIndex = 0 }) => setOpen({ media, selectedIndex })}
        />
        {open && (
          <Modal
            transparent
            statusBarTranslucent
            navigationBarTranslucent
            animationType="none"
            supportedOrientations={['portrait', 'landscape']}
            // The window's back button arrives here, not at the app's own listeners.
            onRequestClose={close}
          >
            <ImageViewer data={open.media} initialIndex={open.selectedIndex} onClose={close} />
          </Modal>
        )}
      </>
    );
  };
}
