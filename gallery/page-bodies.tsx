import { View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { MaterialIconPrimary } from '#/components/icons';
import {
  PageBodyError,
  PageBodyErrorNoPermission,
  PageBodyLoading,
  PageBodyLoginRequired,
  PageBodyNoData,
  SectionEmptyWithHeight,
  SectionItemNotFound,
  SpinnerWithMargin8,
} from '#/components/page-bodies';

import { Case, GalleryPage } from './frame';

const press = (...given: unknown[]) => console.info(['pressed', ...given].join(' '));

export default function GalleryPageBodies() {
  return (
    <GalleryPage>
      <Case label="PageBodyNoData with every part">
        <PageBodyNoData
          image={<MaterialIconPrimary name="group" size={60} />}
          largeTitle="Welcome"
          title="Meet your neighbours"
          text="Members of this location show up here once they have a profile of their own."
          button={<ButtonRound label="Invite" onPress={press} />}
          notice="Only members of the network can see profiles."
          noticeButton={<ButtonRound label="Privacy" typeAndroid="text" onPress={press} />}
        />
      </Case>
      <Case label="PageBodyError with retry">
        <PageBodyError
          text="Couldn't show orders. Check the internet and try again."
          notice="Network error"
          onRetry={press}
        />
      </Case>
      <Case label="PageBodyError with an empty title and its own button">
        <PageBodyError
          title=""
          text="The order was deleted."
          button={<ButtonRound label="Return" onPress={press} />}
        />
      </Case>
      <Case label="PageBodyErrorNoPermission">
        <PageBodyErrorNoPermission />
      </Case>
      <Case label="PageBodyLoginRequired">
        <PageBodyLoginRequired />
      </Case>
      <Case label="PageBodyLoading">
        <View style={{ height: 120 }}>
          <PageBodyLoading text="Payment is processing..." />
        </View>
      </Case>
      <Case label="SectionItemNotFound: 64">
        <SectionItemNotFound />
      </Case>
      <Case label="SectionEmptyWithHeight: 140">
        <SectionEmptyWithHeight
          text="No events yet."
          styleHeight={140}
          button={<ButtonRound label="Retry" typeAndroid="text" onPress={press} />}
        />
      </Case>
      <Case label="SpinnerWithMargin8">
        <SpinnerWithMargin8 />
      </Case>
    </GalleryPage>
  );
}
