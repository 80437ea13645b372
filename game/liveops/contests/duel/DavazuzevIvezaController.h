#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/liveops/contests/duel/DavazuzevIvezaRecords.h"

class Template;

// The Lightning Clash: a duel against one bot for half an hour. Each won level is a point, and a tie is a loss. This
// component lives as long as the process.
class DavazuzevIvezaController final : public Component {
 public:
  enum class EventState { NotActivate, Running, Win, Loss };
  using Rewards = std::vector<ItemAmountPair>;

  static constexpr int kPrice = 500;
  static constexpr char IsEventStartTypeFree[] = "EventStartTypeFree";
  static inline Ref<DavazuzevIvezaController> instance;

  static void Describe(Description<DavazuzevIvezaController>& type);
  static int GetBotScore(double TotalSpendTime, int LevelTime);
  // True until the player starts the first duel of the event's present round.
  static bool IsNextDuelFree();
  static void StartEvent();
  static void EventComplete(bool IsClaimAvailable, const Rewards& rewardData);

  // Loads the stored duel. Returns false if there is none, or if it belongs to another player. A duel is played to its
  // end even if the event ends before, and its prize then waits for the player.
  bool HasDataKey();
  // Starts a new duel now.
  void ActivateDavazuzevIveza();
  // Call this after starting a duel that the player has paid for. If the player pays for a duel on two devices at once,
  // only one of them goes on. Thanks to this note, the price of the other one is given back.
  void NotePrice() const;
  void SaveDataKey() const;
  void ClearDataKey();
  // Loads the duel, updates both scores and `eventState`, and returns the state.
  EventState UpdateScore();
  TimeSpan TimeLeft() const;
  // How long a new duel lasts.
  TimeSpan Length() const;
  bool IsStartTimerOver() const;
  bool IsWin() const;
  bool HasClaimAvailable() const { return IsWin() && !davazuzevIvezaUsersClass->IsClaimed; }
  // Returns the prize of a won duel and marks it as claimed. Empty if there is none to claim. EventReset calls this,
  // and pays the prize.
  Rewards TakePrize();
  bool HasNewsFeedClaim() { return UpdateScore() == EventState::Win && HasClaimAvailable(); }
  // Ends the duel after the player has seen the result, so that the next one can start. Marks the prize of a won duel
  // as claimed, but does not pay it.
  void EndDuel();
  // Marks the prize as claimed, but does not end the duel.
  void OnClaimed();
  // Returns null if there is no duel.
  UserPtr GetOpponentUser() const;
  const Rewards& RewardsOf(bool isFree);

  // These three are for developers, and do nothing on players' devices.
  void _CheatSetScore(int score);
  // Ends the running duel, as if it had lasted `minutes`.
  void _CheatSetRemaningTime(int minutes);
  void _ClearFirstTimeActiveInWeek();

  void OnCreated() override;

  std::optional<DavazuzevIvezaUsersClass> davazuzevIvezaUsersClass;
  // UpdateScore sets these three.
  int CurrentScore = 0;
  int OppponentScore = 0;
  EventState eventState = EventState::NotActivate;

 private:
  void SetABTestingData();
  void SetWindow(DateTime start, int minutes);
  void UpdateBotScore();
  void UpdateCurrentScore();

  std::shared_ptr<DavazuzevIveza_Scriptable> davazuzevIveza_Scriptable;
  // The prize for winning a paid duel, from the content server. Empty if the server has not sent one; the built-in
  // prize then holds.
  Rewards servedRewards;
  // The template of the panel that shows the duel before each level. Loaded when the duel begins, so that it doesn't
  // have to be loaded while a level's board appears.
  std::shared_ptr<const Template> startPanel;
};
