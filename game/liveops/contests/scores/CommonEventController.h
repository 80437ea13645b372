#pragma once

#include <optional>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

struct EventUsers : IBotData {
  static void Describe(Description<EventUsers>& type);
};

struct EventUserClass : ContestGroup<EventUsers> {
  static void Describe(Description<EventUserClass>& type);

  // The bots' pace, and the player's when the group was made, in seconds.
  int PlayTimeAtStartTime = 0;
  int BaseTime = 0;
};

// The group of a contest in which points are made on the board, and only the first place wins, once it is over.
// Unless the group is full, all that reads or changes it does nothing. Both contests live as long as the process.
class CommonEventController : public Component, public I_LevelEarnings {
 public:
  NAMED_ENUM_IN_CLASS(EventType, SpringSession, BlastFever);

  // What tells the two contests apart, besides their fields.
  struct Names;

  static void Describe(Description<CommonEventController>& type);
  static CommonEventController& Of(EventType type);

  // Loads the stored group; without one makes a new one, if it may.
  void ActivateEvent(bool CanCreateNewData);
  bool HasDataKey() const;
  void LoadOldDataIfAvalible();
  bool CheckIsNotNull() const { return _EventClass && int(_EventClass->eventGrpUsers.size()) == MaxUsers; }
  void SaveDataKey() const;
  void ClearDataKey();
  // A group of an earlier period in which the player never scored has nothing to tell him.
  void ForgetIdleGroup();

  // Brings everybody's score and rank up to date, and stores them.
  void UpdateEventUsers();
  std::vector<EventUsers> GetSortedParticipantDatas() const;
  // From 0; -1 for who has gained nothing.
  int GetRank(std::string_view userId) const;
  int GetMyRank() const { return GetRank(GlobalVariable::GuestID); }

  bool IsEventActiveAndUnlocked() const;
  // The group is that of the running period, or there is none.
  bool IsTodaysData() const;
  bool IsFirstTimeOpen() const;
  bool HasClaimAvailable(std::string_view userId);
  bool CheckIsClaimRewardAvalible();
  bool HasNewsFeedClaim() { return HasDataKey() && CheckIsClaimRewardAvalible(); }
  // The prize that waits, if there is one, for the reset that pays it.
  std::vector<ItemAmountPair> TakePrize();
  void OnClaimed();

  // Takes the served reward, once there is one.
  void SetABTestingData();
  // Reports: of a start at most one a day, of an end one a week, of a claim each.
  void StartEvent(const EventReport::Rewards& rewards) const;
  void EventComplete() const;
  bool IsStartEntryAlreadyAdded() const;
  bool IsCompleteEntryAlreadyAdded() const;
  void CollectTargetEvent(int rank, const EventReport::Rewards& rewards) const;

  AllEvents Event() const;
  const char* InfoPopupName() const;
  const char* MainPopupName() const;
  const char* HintPopupName() const;

  int PendingProgress() const override;
  std::optional<DropItemType> CountedPiece() const override { return {}; }
  SpritePtr ProgressIcon() const override { return eventIconInPanel; }

  void OnStart() override;

  std::optional<EventUserClass> _EventClass;
  EventType CurrentEvent = EventType::SpringSession;
  std::string EventNameKey;
  std::string EventScoreKey;
  GenericRewardHolder rewardData;
  // The player's, when he last saw the ranking.
  int shownPoints = 0;

 private:
  const Names& GetNames() const;
  void LoadData();
  void GenerateNewData();
  void UpdateBotScore();
  void UpdateUser(EventUsers& user) const;
  void UpdateRanks();
  void DataLoaded(bool isLoaded);

  int BotTimersMin = 0;
  int BotTimersMax = 0;
  // The player too.
  int MaxUsers = 0;
  std::string EventDataKey;
  SpritePtr eventIconInPanel;
  bool IsABTestingDataLoaded = false;
};

class SpringSeasonController final : public CommonEventController {
 public:
  static inline Ref<SpringSeasonController> instance;
  void OnCreated() override { instance = this; }
};

class BlastFeverController final : public CommonEventController {
 public:
  static inline Ref<BlastFeverController> instance;
  void OnCreated() override { instance = this; }
};
