#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/lava/FrozenQuestShow.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Text;

// Celebrates a won run. The tap at the end pays the player's share, and closes the cycle in the same step.
class FrozenQuestResultPopUp final : public FrozenQuestShow {
 public:
  static constexpr char Sharing_Text_Format[] = "You are sharing the reward with {0} other winners!";
  static void Describe(Description<FrozenQuestResultPopUp>& type);

  void OnPopupOpen() override;

 private:
  void SetUI();
  Routine ShowEventWinAnimation();
  void OnPlayRewardScaleUpAnimation();
  Tween PlayBotProfilesScaleUp();
  void Continue() override;

  Ref<Text> sharingTextObj;
  Ref<Text> coinsTextUI;
  Ref<GameObject> coinsParticleSystem;
  Ref<GameObject> rewardParent;
  ItemAmountPair eventReward;
};
