#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/liveops/eventdata/tuning/BaseRewardDataSO.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct CarRaceRankData {
  static void Describe(Description<CarRaceRankData>& type);

  int Rank = 0;
  SpritePtr RankSprite;
  SpritePtr TrophySprite;
  std::vector<ItemAmountPair> RewardsList;
};

// The prizes of the car race, beginning with the first place.
struct CarRaceRewardData {
  static void Describe(Description<CarRaceRewardData>& type);

  std::vector<CarRaceRankData> CarRaceRankDataList;
};

class CarRaceEventRewardDataSO final : public BaseRewardDataSO {
 public:
  static void Describe(Description<CarRaceEventRewardDataSO>& type);

  void SetDataToJson() override;
  // Takes only the rewards from the text. The ranks and pictures stay as they are.
  void LoadDataFromStrig() override;

  std::shared_ptr<::CarRaceRewardData> CarRaceRewardData = std::make_shared<::CarRaceRewardData>();
  ::CarRaceRewardData newCarRaceRewardData;
};
