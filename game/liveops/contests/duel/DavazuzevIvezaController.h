#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/liveops/contests/duel/DavazuzevIvezaRecords.h"

class Template;

// The lightning clash: half an hour against one bot, a point for each won level; a tie loses. One lives as long as the
// process. Field: davazuzevIveza_Scriptable.
class DavazuzevIvezaController final : public Component {
 public:
  enum class EventState { NotActivate, Running, Win, Loss };
  using Rewards = std::vector<ItemAmountPair>;

  static constexpr int kPrice = 500;
  static constexpr char IsEventStartTypeFree[] = "EventStartTypeFree";
  static inline Ref<DavazuzevIvezaController> instance;

  static void Describe(Description<DavazuzevIvezaController>& type);
  static int GetBotScore(double TotalSpendTime, int LevelTime);
  // None has been started in this period of the event.
  static bool IsNextDuelFree();
  static void StartEvent();
  static void EventComplete(bool IsClaimAvailable, const Rewards& rewardData);

  // Loads the stored duel, if it is this player's. Once begun it is played to its end, and its prize waits for him,
  // also when the event's last day is over.
  bool HasDataKey();
  // A new duel, from now.
  void ActivateDavazuzevIveza();
  // Two devices may both pay for one at once, of which only one goes on; then one of them gets its coins back.
  void NotePrice() const;
  void SaveDataKey() const;
  void ClearDataKey();
  // Loads the duel, and brings both scores and the state up to date.
  EventState UpdateScore();
  TimeSpan TimeLeft() const;
  // Of a new duel.
  TimeSpan Length() const;
  bool IsStartTimerOver() const;
  bool IsWin() const;
  bool HasClaimAvailable() const { return IsWin() && !davazuzevIvezaUsersClass->IsClaimed; }
  // The prize that waits, if there is one, for the reset that pays it.
  Rewards TakePrize();
  bool HasNewsFeedClaim() { return UpdateScore() == EventState::Win && HasClaimAvailable(); }
  // The duel's result has been taken: the next one may start.
  void EndDuel();
  // Takes the claim away, but leaves the duel standing.
  void OnClaimed();
  // None without a duel.
  UserPtr GetOpponentUser() const;
  const Rewards& RewardsOf(bool isFree);

  // For developers.
  void _CheatSetScore(int score);
  // The running duel has lasted so long and ends now.
  void _CheatSetRemaningTime(int minutes);
  void _ClearFirstTimeActiveInWeek();

  void OnCreated() override;

  std::optional<DavazuzevIvezaUsersClass> davazuzevIvezaUsersClass;
  // As of the last UpdateScore.
  int CurrentScore = 0;
  int OppponentScore = 0;
  EventState eventState = EventState::NotActivate;

 private:
  void SetABTestingData();
  void SetWindow(DateTime start, int minutes);
  void UpdateBotScore();
  void UpdateCurrentScore();

  std::shared_ptr<DavazuzevIveza_Scriptable> davazuzevIveza_Scriptable;
  // Of a paid duel; empty until a sheet with an item has come.
  Rewards servedRewards;
  // Read when a duel begins, so that no level has to while its board comes in.
  std::shared_ptr<const Template> startPanel;
};
