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

  // Seconds for a level, as of the start of the contest. The first is about what the bots need, the second what the
  // player usually needs.
  int PlayTimeAtStartTime = 0;
  int BaseTime = 0;
};

// The spring season and blast fever. The player and four bots make points on the board, and when the contest is over,
// the first place wins a prize.
// Until a full group is loaded (CheckIsNotNull), functions that read or change the group do nothing. The controllers of
// both contests live as long as the process.
class CommonEventController : public Component, public I_LevelEarnings {
 public:
  NAMED_ENUM_IN_CLASS(EventType, SpringSession, BlastFever);

  // The names that belong to one of the two contests, for example those of its popups.
  struct Names;

  static void Describe(Description<CommonEventController>& type);
  static CommonEventController& Of(EventType type);

  // Loads the stored group. If there is none, makes a new one, but only if `CanCreateNewData` is true.
  void ActivateEvent(bool CanCreateNewData);
  bool HasDataKey() const;
  void LoadOldDataIfAvalible();
  bool CheckIsNotNull() const { return _EventClass && int(_EventClass->eventGrpUsers.size()) == MaxUsers; }
  void SaveDataKey() const;
  void ClearDataKey();
  // Deletes the group of a contest that is over, unless it has won the player a prize. While such a group is stored,
  // new points don't count.
  void DeleteEndedGroup();

  // Updates the points and places of everybody in the group, and stores them.
  void UpdateEventUsers();
  std::vector<EventUsers> GetSortedParticipantDatas() const;
  // Returns the player's place, counted from 0, or -1 for players without points.
  int GetRank(std::string_view userId) const;
  int GetMyRank() const { return GetRank(GlobalVariable::GuestID); }

  bool IsEventActiveAndUnlocked() const;
  // True if the group belongs to the contest that is running now, or if there is no group.
  bool IsTodaysData() const;
  bool IsFirstTimeOpen() const;
  bool HasClaimAvailable(std::string_view userId);
  bool CheckIsClaimRewardAvalible();
  bool HasNewsFeedClaim() { return HasDataKey() && CheckIsClaimRewardAvalible(); }
  // Returns the prize that the player can claim, and marks it as claimed. Empty if there is none. EventReset calls
  // this, and pays the prize.
  std::vector<ItemAmountPair> TakePrize();
  void OnClaimed();

  // Replaces the built-in prize by that of the content server, if it has arrived.
  void SetABTestingData();
  // These five are for the analytics. A start is reported at most once a day, an end at most once a week, a claim every
  // time.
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
  // The player's points when the ranking was last shown.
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
  // Includes the player.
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
