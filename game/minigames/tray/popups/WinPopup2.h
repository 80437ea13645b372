#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/minigames/tray/popups/AdOfferingPanel.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Button;
class Template;

// Shows the reward of a won level. It was already paid when the level was won. The buttons only let it fly to the
// counter. For an ad, it is paid a second time.
// The children of a reward are 0 and 1 decoration, 2 picture, 3 amount.
class WinPopup2 final : public AdOfferingPanel {
 public:
  static void Describe(Description<WinPopup2>& type);
  WinPopup2();

  void Pay(int level);
  void ShowWinPopup(int level, int countStar);
  void TouchNextLevel();
  void TouchHome();
  void NoteEarned() override;
  void GiveAdWatchReward() override { CompleteMethod(true); }
  void CompleteMethod(bool isCompleted);
  static void SetReward(RewardableItemEnum rewardType, int amount);

 private:
  void Grant() const;
  void Claim_Finished(Callback<> action);

  std::vector<Ref<Button>> buttons;
  std::shared_ptr<const Template> rewardTemplate;
  Ref<GameObject> rewardParent;
  Ref<GameObject> stars;
  Ref<GameObject> coinTab;
  std::vector<ItemAmountPair> rewards;
  std::vector<Ref<GameObject>> rewardList;
  bool isDoubled = false;
  bool isClaimed = false;
};
