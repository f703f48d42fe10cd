import { View } from 'react-native';

import { Avatar, PhotoPlaceholder, UserPhotoWithShadow } from '#/components/avatars';
import { ButtonRound } from '#/components/buttons';
import { MaterialIcon } from '#/components/icons';
import { withImageViewer } from '#/components/image-viewer';
import { ImageLoaderNative, ProgressiveImage, ProgressiveImageWithRadius4 } from '#/components/images';
import { SectionRowCenter } from '#/components/page-heads';
import { VideoNative } from '#/components/video';

import { Case, GalleryPage } from './frame';
import { clip, late, picture, portrait } from './pictures';

const names = ['Ada', 'Boris', 'Carla', 'Dora', 'Emil', 'Fritz', '@handle', '---', '🦊 Fox', 'ßtraub'];

export default withImageViewer(function GalleryMedia({ onImageOpenPress }) {
  const media = [
    { url: picture, mime: 'image/svg+xml' },
    { url: portrait, mime: 'image/svg+xml' },
    { url: clip, mime: 'video/mp4' },
    { url: picture },
  ];
  return (
    <GalleryPage>
      <Case row label="Avatar: 40, 56; PhotoPlaceholder with content">
        {names.map((name) => (
          <Avatar
            key={name}
            label={name}
            size={40}
            onPress={() => console.error('A placeholder was pressed')}
          />
        ))}
        <Avatar label="Ada" size={56} url={portrait} />
        <PhotoPlaceholder label="x" size={56}>
          <MaterialIcon name="group" color="#ffffff" />
        </PhotoPlaceholder>
      </Case>
      <Case label="UserPhotoWithShadow: 120, opens the viewer">
        <SectionRowCenter>
          <UserPhotoWithShadow label="Ada" url={portrait} />
          <UserPhotoWithShadow label="Boris" />
        </SectionRowCenter>
      </Case>
      <Case label="ProgressiveImage: aspect ratio 2, pressable, at most 300 wide">
        <ProgressiveImage
          alt="Mountains"
          styleAspectRatio={2}
          styleMaxWidth={300}
          url={picture}
          onPress={() => onImageOpenPress({ media })}
        />
      </Case>
      <Case row label="Thumbnail 100, placeholder, empty address, nothing">
        <ProgressiveImageWithRadius4 styleWidth={100} styleAspectRatio={2} url={picture} />
        <ProgressiveImageWithRadius4 styleWidth={100} styleAspectRatio={2} />
        <ImageLoaderNative styleWidth={60} styleHeight={50} url="" />
        <ImageLoaderNative styleWidth={60} styleHeight={50} placeholder={null} />
      </Case>
      <Case label="ProgressiveImage: loads late">
        <ProgressiveImage alt="Late" styleAspectRatio={2} url={late} />
      </Case>
      <Case row label="Viewer">
        <ButtonRound label="Open the video" onPress={() => onImageOpenPress({ media, selectedIndex: 2 })} />
      </Case>
      <Case label="VideoNative">
        <View style={{ height: 120 }}>
          <VideoNative muted loop playing source={clip} contentFit="contain" style={{ flex: 1 }} />
        </View>
      </Case>
    </GalleryPage>
  );
});
