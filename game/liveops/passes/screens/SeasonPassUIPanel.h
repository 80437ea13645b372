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

// The passes' panel, which shows one pass at a time. Call SeasonPassController::OnSeasonPassButtonClick to open it.
// The panel shows one snapshot of the player's progress. An animation may set the snapshot back for a while.
class SeasonPassUIPanel final : public GamePopup {
 public:
  using Snapshot = SeasonPassPanelUIData;
  static constexpr char PassProgressTextFormat[] = "{0}/{1}";
  // The text key that explains why the player gets no more keys.
  static constexpr char kNoLevelsLeft[] = "You have won every level! New ones are already in the oven.";

  static inline Event<const Snapshot&> onRefreshCellUIWithData;

  static void Describe(Description<SeasonPassUIPanel>& type);
  // Returns the snapshot that the open panel shows. If the panel is closed, returns the present progress.
  static Snapshot ShownData();
  static void RaiseOnRefreshCellUIWithData(const Snapshot& shown) { onRefreshCellUIWithData.Raise(shown); }

  void SetSeasonPassPanelData(const Snapshot& shown = {}) { seasonPassPanelUIData = shown; }
  // Stores the snapshot, and draws the key bar and all cells from it.
  void SetUI(const Snapshot& shown = {});
  void RefreshPassTargetUI(const Snapshot& shown);
  void ShowProgress(int keys, int target);
  void DeactivateAllPassPurchaseButtons() { ShowActivation(true); }
  // Draws the current pass, and scrolls to the latest reached step.
  void ShowCurrentPass();
  void ShowPassPurchaseAnimation(const RewardDataScriptable& granted, const Payouts::Receipt& receipt,
                                 Callback<> action);

  void OnPopupOpen() override;
  void OnEscapePressed() override;
  void OnClose() override;

  Ref<Text> currentPassProgressText;
  Ref<Image> seasonPassProgressFill;
  // Shows the next goal beside the key bar: a step's number, or the coins that the chest will have.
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
  // A plain color behind the backdrop. The player sees it while the backdrop of another pass fades in.
  Ref<Image> m_mainBG;
  Ref<Text> m_passName;
  Ref<Text> m_passDesc;
  Ref<GameObject> m_passDescParent;
  // Tabs, looks and backdrops are in the order of SeasonPassType.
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
