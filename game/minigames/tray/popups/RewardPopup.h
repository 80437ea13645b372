#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/tray/Config.h"

class Animator;
class RewardItem;
class Template;

// Shows the items that the player has received, lets them fly to their counters, and then continues the level.
class RewardPopup final : public Component {
 public:
  static void Describe(Description<RewardPopup>& type);

  void OpenRewardPopup(std::vector<ConfigItemShopData> listDatas);
  void TouchClose();
  // Pays the shown items a second time, for an ad. Then closes the popup at once, so that the items don't fly to their
  // counters.
  void WatchAds_Finished();
  bool IsShown() const;

 private:
  Vec3 GetEndPos(Config::SHOPITEM shopItemType) const;
  static float GetJumpValue(Config::SHOPITEM shopItemType);
  void HidePopup_Finished();

  Ref<GameObject> popup;
  // The background of the items. It fades in and out.
  Ref<Animator> ground;
  // The parent of the title and the buttons.
  Ref<GameObject> prompt;
  // The parent of the items. It isn't part of `popup`, so the sparks can still be seen after the popup has closed.
  Ref<GameObject> contentReward;
  std::shared_ptr<const Template> rewardItem_Template;
  Ref<GameObject> coin_Pos, Undo_Booster_Pos, Suggest_Booster_Pos, Shuffle_Booster_Pos, Extractor_Booster_Pos,
      AddOneSlot_Booster_Pos;
  std::vector<Ref<RewardItem>> rewardTemplate;
};
