#pragma once

#include <memory>
#include <vector>

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/granny/GranyMissionData.h"

// The jar for one kind of piece.
struct Spinesdata {
  static void Describe(Description<Spinesdata>& type);

  DropItemType ItemType = DropItemType::None;
  Ref<GameObject> SpineObject;
};

// Granny's recipe book. One page shows the present step, the other one the grand prize and the neighbouring steps.
class GranyMissionPopUp final : public EventPopup {
 public:
  static constexpr char EventStartKey[] = "CookingHarvestStartKey";
  static constexpr char EventCompleteKey[] = "CookingHarvestCompleteKey";

  static inline Ref<GranyMissionPopUp> instance;

  static void Describe(Description<GranyMissionPopUp>& type);
  static void StartEvent();
  static void CompletEvent();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  static void CollectTargetEvent(int Target, const std::vector<ItemAmountPair>& rewards, bool isLastReward);
  static void UpdateExclamationIcon();

  bool IsClaimReady() const { return GranyMissionData::Progress() >= m_granyMissionData->TargetAmount(); }
  void SetABTestingData();
  // Call this when the last step is claimed. Goes back to the first step, with nothing collected.
  void ResetThisEvent();
  void ContinueButtonClicked();
  void ShowRewardsInfos();
  void ShowGrandPrize();
  // These two are for developers.
  void OnClickOnTestButton();
  void SetGrannyMissionLastReward();

  void OnPopupOpen() override;
  void OnEventEnded() override { ShowTask(); }
  void OnCloseButtonClick() override;
  void OnClose() override;

  // The content server's sheet for harvest cells of another kind than `BoosterHarvest`; see HarvestDataFile. The
  // mission itself doesn't use it.
  DishHarvestGoogleSheet _ABTestingdata;
  bool IsABTestingDataLoaded = false;

 private:
  void Init();
  void ShowTask();
  void CheckforClaimReward();
  const Spinesdata& JarOf(DropItemType kind) const;
  void SetTargetSpine();
  void ShowSteps();
  void DropPieceIntoJar();
  void MakeLidJump();
  void ClaimReward();
  void ShowNextStepAndLeave();
  void GoToLevel();

  std::shared_ptr<GranyMissionData> m_granyMissionData;
  Ref<Image> m_fillerImage;
  Ref<Image> m_rewardImage;
  Ref<Image> m_targetImage;
  Ref<Image> fallingPiece;
  Ref<Text> m_rewardAmountTxt;
  Ref<Text> m_targetText;
  Ref<Text> m_descriptionText;
  Ref<Text> ContinueButtonText;
  Ref<Text> stepText;
  Ref<GameObject> SpineParent;
  Ref<GameObject> grandPrize;
  std::vector<Spinesdata> AllSpines;
  std::vector<Ref<GameObject>> steps;
  int IncreaseCount = 10;
  bool isClaiming = false;
};

class GranyMissionHintPopUp final : public EventHintPopup {};
