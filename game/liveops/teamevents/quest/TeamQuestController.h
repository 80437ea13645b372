#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/teamevents/quest/TeamQuestEventCalculationData.h"

class PopupManager;
struct TeamSingleQuestData;

// Leads from the team quest's button to its screens, keeps the standings and pays the chests.
class TeamQuestController final : public Component {
 public:
  static constexpr char LastPopUpShowdEventTimeKey[] = "TeamQuestEventShowedTime";
  static constexpr char EventStartKey[] = "TeamQuestStartKey";
  static constexpr char EventCompleteKey[] = "TeamQuestCompleteKey";
  static constexpr char kTeamTooSmall[] = "Your Team Should Have At Least {0} Members to Participate In Team Quest!";
  static inline Ref<TeamQuestController> Instance;
  static void Describe(Description<TeamQuestController>& type);

  // Whether the start popup is due: once in a period.
  static bool CanShowPanel();
  static void MarkPanelShown();
  static void ClearKey();

  static void StartEvent();
  static void CompletEvent();
  // `Target` is the chest's or the quest's number.
  static void CollectTargetEvent(int Target, const EventReport::Rewards& rewards);
  static void SingleCollectTargetEvent(int Target, const ItemAmountPair& rewards);

  void OnButtonClick_Play();
  void CheckForEventPopUpShow();
  void OpenMainPopUp();
  void InitializeTeamQuestEventCalculationData();
  // The standings anew, and with them the chests that the player may claim.
  void UpdateChests();
  const TeamQuestSinglQuestCalculationData& GetQuestCalculationDataOf(const TeamSingleQuestData& quest) const;
  void OnClaimRewardBox(int index);
  // Pays every chest that waits, and closes the main popup.
  void CloseBtnTimeRewardCollect();
  // In development builds: adds the made-up members to the standings, until these are next built.
  void AddFakeData();

  void OnCreated() override;

  TeamQuestEventCalculationData teamQuestEventCalculationData;
  std::vector<UserPtr> fakeLBUserDetails;

 private:
  Routine PlayButtonRoutine();
  void Recalculate();
  void PayChest(int index);
  void PayChestsAndClose();

  Ref<PopupManager> popupManager;
  Running playRoutine;
};
