#include "game/liveops/feed/NewsFeedData.h"

#include "engine/ui/Image.h"

void NewsFeedCellData::Describe(::Description<NewsFeedCellData>& type) {
  using Self = NewsFeedCellData;
  type.Field("Name", &Self::Name)
      .Field("Description", &Self::Description)
      .Field("ClaimDescription", &Self::ClaimDescription)
      .Field("Icon", &Self::Icon);
}

void NewsFeedData::Describe(Description<NewsFeedData>& type) {
  type.Field("newsFeedCellDatas", &NewsFeedData::newsFeedCellDatas)
      .Field("currentOffNewsFeedCellDatas", &NewsFeedData::currentOffNewsFeedCellDatas);
}

void NewsFeedData::GetString() {
  dataStrings.clear();
  for (const NewsFeedCellData& entry : newsFeedCellDatas) {
    dataStrings += entry.Description + "\n" + entry.ClaimDescription + "\n";
  }
}
