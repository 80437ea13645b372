#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/teamevents/quest/TeamQuestEventCalculationData.h"

class PopupManager;
struct TeamSingleQuestData;

// Belongs to the team quest's button. Opens the event's popups, computes the team's standings, and pays the chests.
class TeamQuestController final : public Component {
 public:
  static constexpr char LastPopUpShowdEventTimeKey[] = "TeamQuestEventShowedTime";
  static constexpr char EventStartKey[] = "TeamQuestStartKey";
  static constexpr char EventCompleteKey[] = "TeamQuestCompleteKey";
  static constexpr char kTeamTooSmall[] = "Your Team Should Have At Least {0} Members to Participate In Team Quest!";
  static inline Ref<TeamQuestController> Instance;
  static void Describe(Description<TeamQuestController>& type);

  // Returns true if the start popup must be shown. That is once in each round, and again after a change of teams.
  static bool CanShowPanel();
  static void MarkPanelShown();
  static void ClearKey();

  static void StartEvent();
  static void CompletEvent();
  // These two report a paid chest and a paid quest to the analytics. `Target` is its number, counted from 1.
  static void CollectTargetEvent(int Target, const EventReport::Rewards& rewards);
  static void SingleCollectTargetEvent(int Target, const ItemAmountPair& rewards);

  void OnButtonClick_Play();
  void CheckForEventPopUpShow();
  void OpenMainPopUp();
  void InitializeTeamQuestEventCalculationData();
  // Computes the standings again. Chests that the team has reached are then ready to be claimed by the player.
  void UpdateChests();
  const TeamQuestSinglQuestCalculationData& GetQuestCalculationDataOf(const TeamSingleQuestData& quest) const;
  void OnClaimRewardBox(int index);
  // For the board's close button. Pays every chest that the player can claim, and closes the board.
  void CloseBtnTimeRewardCollect();
  // Only in development builds. Adds `fakeLBUserDetails` to the standings, until these are computed again.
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
