#pragma once

#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class IFirebaseDataSave;
class Text;

struct WelcomeBackRewardsClass {
  static void Describe(Description<WelcomeBackRewardsClass>& type);

  int Days = 0;
  std::vector<ItemAmountPair> rewards;
};

// Welcomes a player back who was away for a week. Every way to close it claims the rewards.
class WelcomebackPopup final : public GamePopup {
 public:
  static void Describe(Description<WelcomebackPopup>& type);

  void FillUpdatePanelData();
  void ClaimRewardClicked();
  void ClosePanel() { ClaimRewardClicked(); }
  void HidePop() { Close(); }
  void WriteInServer();

 private:
  Ref<IFirebaseDataSave> FirebaseData;
  std::vector<Ref<Image>> cardRewrdImage;
  std::vector<Ref<GameObject>> cardRewrdParent;
  std::vector<Ref<Text>> rewardCounts;
  Ref<GameObject> NormalRewardsParent;
  // Shown instead of the cards if there are more rewards than cards.
  Ref<GameObject> ChestBox;
  std::vector<WelcomeBackRewardsClass> rewardDataWithDays;
  std::vector<ItemAmountPair> currentRewardDatas;
  bool isClaimed = false;
};
