#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/harvest/HarvestDataFile.h"

class HarveshProgress;
class HarvestCell;
class HarvestRoundBlock;
class Image;
class Rect;
class Scroll;
class StoreButton;
class Text;

// How the panel looks while one of the three tracks is open, with this track's tab and buy button.
struct PanelVisualUpdate {
  static void Describe(Description<PanelVisualUpdate>& type);

  BoosterHarvestType visualType{};
  SpritePtr headerSprite;
  SpritePtr innerBGSprite;
  Color headerOutline;
  Ref<GameObject> buttonHighlight;
  // These two are null for the free track.
  Ref<GameObject> tabLock;
  Ref<StoreButton> buyButton;
};

// The harvest's panel. It claims reached prizes by itself, and opens the track to which they belong.
class HarvestController final : public Component {
 public:
  static constexpr char EventStartKey[] = "DisHarvestStartKey";
  static constexpr char EventCompleteKey[] = "DishHarvestCompleteKey";
  static constexpr char HintResourcePath[] = "popups/Booster Harvest/HintBoosterHarvest";

  static inline Ref<HarvestController> Instance;
  static void Describe(Description<HarvestController>& type);
  // These two report to analytics, each at most once a day.
  static void StartEvent();
  static void CompletEvent();

  void OpenPanel();
  void OpenBoosterHarvest() { SwitchSubHarvestType(BoosterHarvestType::BoosterHarvest); }
  void OpenCoinHarvest() { SwitchSubHarvestType(BoosterHarvestType::CoinHarvest); }
  void OpenPremiumHarvest() { SwitchSubHarvestType(BoosterHarvestType::PremiumHarvest); }
  // Call this when a track has been bought. Returns the function to call after its rewards have been shown, which may
  // be empty.
  Callback<> OnPurchasePremium();
  void InfoBtnClick();
  void OnTimerFinishTasks();
  void ResetIndex();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;

  BoosterHarvestType currentOpenHarvest = BoosterHarvestType::BoosterHarvest;
  bool claimAnimationPlaying = false;
  // The content server's targets and rewards. Empty if the server has no sheet for the harvest.
  DishHarvestGoogleSheet _ABTestingdata;

 private:
  void SetABTestingData();
  void SettlePurchase(int track);
  void SwitchSubHarvestType(BoosterHarvestType track);
  Routine SwitchingPanel(BoosterHarvestType track);
  void ClaimSoon(float seconds);
  Routine PlayUnlockAnimation();
  void OnRewardsShown();
  void GoOnClaiming();

  void FollowWeek();
  void RefreshAfterSync();
  void UpdateDesign();
  void InitProgress();
  void RefreshBars();
  void ScrollToCurrentCell(float seconds);

  std::shared_ptr<const HarvestDataFile> HarvestData;
  bool isPlayingAnimation = false;
  Tween nextClaim;
  // The end of the week that the panel shows, and whether this week is over.
  std::pair<std::string, bool> shownWeek;

  std::vector<PanelVisualUpdate> myPanelThemes;
  Ref<Image> header;
  Ref<Text> headerText;
  Ref<Text> canBuyInfoText;
  Ref<Text> HarvestPanelTimerText;
  Ref<HarveshProgress> DishHarvestUserProgressInPanel;
  // The cells in their order. The last one is the grand prize. It is beside the scrolling track, and has no marker in
  // RoundBlocksGroup.
  std::vector<HarvestCell*> RewardCellsGroup;
  std::vector<HarvestRoundBlock*> RoundBlocksGroup;
  Ref<Scroll> MyscrollRect;
  Ref<GameObject> ActiveCellRoundGlow;
  Ref<Rect> greenVine;
  float m_scrollSpacing = 300;
  float m_offset = 30;
};
