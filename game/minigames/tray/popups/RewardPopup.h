#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/tray/Config.h"

class Animator;
class RewardItem;
class Template;

// Shows what has been granted, flies it to the counters, and lets play go on.
class RewardPopup final : public Component {
 public:
  static void Describe(Description<RewardPopup>& type);

  void OpenRewardPopup(std::vector<ConfigItemShopData> listDatas);
  void TouchClose();
  // Doubles what is shown, by granting it once more, and closes without a flight.
  void WatchAds_Finished();
  bool IsShown() const;

 private:
  Vec3 GetEndPos(Config::SHOPITEM shopItemType) const;
  static float GetJumpValue(Config::SHOPITEM shopItemType);
  void HidePopup_Finished();

  Ref<GameObject> popup;
  // Fades in and out behind the prizes.
  Ref<Animator> ground;
  // The title and both buttons.
  Ref<GameObject> prompt;
  // Outside the panel, so that the sparks outlast it.
  Ref<GameObject> contentReward;
  std::shared_ptr<const Template> rewardItem_Template;
  Ref<GameObject> coin_Pos, Undo_Booster_Pos, Suggest_Booster_Pos, Shuffle_Booster_Pos, Extractor_Booster_Pos,
      AddOneSlot_Booster_Pos;
  std::vector<Ref<RewardItem>> rewardTemplate;
};
