#pragma once

#include <optional>

#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/liveops/passes/SeasonPassRecords.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/GamePopup.h"

class CartAnimationPopUp;
class Group;
class SeasonPassCoinChestUI;
class SeasonPassInfoPopUp;
class SeasonPassRewardCellUI;
class SeasonPassRewardsClaimer;
class SeasonPassRewardsVerticleRecyclableScrollView;
class SeasonPassUIPanelAnimation;
class Text;

// The screen of the passes, one at a time. All that it shows comes from one snapshot, which an animation may set
// back for a while. It is opened through SeasonPassController::OnSeasonPassButtonClick.
class SeasonPassUIPanel final : public GamePopup {
 public:
  using Snapshot = SeasonPassPanelUIData;
  static constexpr char PassProgressTextFormat[] = "{0}/{1}";
  // Why no more keys come.
  static constexpr char kNoLevelsLeft[] = "You have won every level! New ones are already in the oven.";

  static inline Event<const Snapshot&> onRefreshCellUIWithData;

  static void Describe(Description<SeasonPassUIPanel>& type);
  // The open panel's snapshot, else a fresh one.
  static Snapshot ShownData();
  static void RaiseOnRefreshCellUIWithData(const Snapshot& shown) { onRefreshCellUIWithData.Raise(shown); }

  void SetSeasonPassPanelData(const Snapshot& shown = {}) { seasonPassPanelUIData = shown; }
  // Stores the snapshot, and draws the bar and all cells from it.
  void SetUI(const Snapshot& shown = {});
  void RefreshPassTargetUI(const Snapshot& shown);
  void ShowProgress(int keys, int target);
  void DeactivateAllPassPurchaseButtons() { ShowActivation(true); }
  // From its first step on.
  void ShowCurrentPass();
  void ShowPassPurchaseAnimation(const RewardDataScriptable& granted, const Payouts::Receipt& receipt,
                                 Callback<> action);

  void OnPopupOpen() override;
  void OnEscapePressed() override;
  void OnClose() override;

  Ref<Text> currentPassProgressText;
  Ref<Image> seasonPassProgressFill;
  // Holds the step's number and the chest's target.
  Ref<GameObject> seasonPassIndexTextParent;
  Ref<SeasonPassRewardsVerticleRecyclableScrollView> rewardsScrollView;
  Ref<SeasonPassRewardCellUI> seasonPassInitialRewardCellUI;
  Ref<SeasonPassInfoPopUp> seasonPassInfoPopUp;
  Ref<SeasonPassCoinChestUI> seasonPassCoinChestUI;
  Ref<SeasonPassRewardsClaimer> seasonPassRewardsClaimer;
  Ref<SeasonPassUIPanelAnimation> seasonPassUIPanelAnimation;

 private:
  static bool IsAllTaken();
  void TopButtonUISet();
  void RefreshUI();
  void ShowActivation(bool isBought);
  void ChangeToCafePass() { ChangeTo(SeasonPassType::Cafe); }
  void ChangeToCoinPass() { ChangeTo(SeasonPassType::Coin); }
  void ChangeToOtherPass() { ChangeTo(SeasonPassType::Other); }
  void ChangeTo(SeasonPassType type);
  Routine ChangeSeasonPassUI();
  void OnPassChanged();
  void OnRewardClaimed();
  void OnSeasonPassHelpButtonClick();
  void OnSeasonPassPurchaseButtonClick();
  void OnButtonClick_Leaderboard();

  Ref<Text> seasonPassIndexText;
  Ref<GameObject> seasonPassIndexParent;
  Ref<Text> seasonPassCoinsChestText;
  Ref<GameObject> seasonPassCoinsChestParent;
  Ref<GameObject> seasonPassLeaderButton;
  Ref<Text> seasonPassTimerText;
  Ref<GameObject> activatePassParentObject;
  Ref<GameObject> activatedObject;
  Ref<CartAnimationPopUp> m_cartScreen;
  // Seen while one pass gives way to the next.
  Ref<Image> m_mainBG;
  Ref<Text> m_passName;
  Ref<Text> m_passDesc;
  Ref<GameObject> m_passDescParent;
  // Tabs, looks and backdrops stand in the order of SeasonPassType.
  std::vector<Ref<GameObject>> tabs;
  std::vector<Ref<GameObject>> looks;
  std::vector<SpritePtr> backdrops;
  Ref<Image> backdrop;
  Ref<GameObject> m_GreenSlider;
  Ref<Group> CanvasGrp;
  float alphaValue = 0.15f;
  float alphaDuration = 0.15f;
  float delay = 0.23f;

  std::optional<Snapshot> seasonPassPanelUIData;
  std::string shownPassID;
  Running changing;
  bool isNeedUpdate = false;
};
