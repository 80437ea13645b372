#pragma once

#include <functional>
#include <utility>

#include "engine/objects/Component.h"
#include "game/core/store/DBKeys.h"

enum class DropItemType;

// Tells the six collectors below what happens in a level. Each of them counts the player's points for one contest.
class ScoreCollectors final : public Component {
 public:
  static void AddToTotal(const char* key, int amount);
  // True if the event runs again, but the group stored under `dataKey` is from an earlier round. The stored points
  // still belong to that group, so new points must not be added to them.
  static bool IsGroupLeftOver(const char* eventName, const char* dataKey);

  void OnCreated() override;
};

// Counts the points of one contest in memory, until CollectIncreasedScore adds them to the stored total.
template <const char* TotalKey, const char* EventName>
struct ScoreCollect {
  static void CollectIncreasedScore() {
    Store(ScoreAmount);
    ResetCollectedScore();
  }
  static void ResetCollectedScore() { ScoreAmount = StoredAmount = 0; }
  static int GetScoreAmount() { return ScoreAmount; }

 protected:
  static void CommitIf(bool isOpen, int scoreAmount) {
    if (!isOpen) return;
    ScoreAmount += scoreAmount;
    CollectIncreasedScore();
  }

  // `amount` is what this level has brought so far. Adds the part of it that is not in the stored total yet.
  static void Store(int amount) { ScoreCollectors::AddToTotal(TotalKey, amount - std::exchange(StoredAmount, amount)); }

  static inline int ScoreAmount = 0;
  static inline int StoredAmount = 0;
};

// Counts for a team event. The points count for the team from the first won level on, even if the player has never
// opened the event.
template <const char* TotalKey, const char* EventName>
struct TeamScoreCollect : ScoreCollect<TotalKey, EventName> {
  // Set by the event's start check.
  static inline bool IsEventActiveAndUnlocked = false;
  // Called before points are added. Begins a new total if the stored one is from an earlier round or for another team.
  static inline std::function<void()> BeforeScore;
  static void IncreaseScore(int scoreAmount);
};

// This collector and the next one count what happens on the board, and store it only when the level is won. The points
// stay in memory until the next level, because the level's windows show them.
struct BlastFeverScoreCollect : ScoreCollect<DBKeys::BlastScore, DBKeys::BlastFeverEvent> {
  static void IncreaseScore(DropItemType dropType, int scoreAmount);
  static void CollectIncreasedScore() { Store(ScoreAmount); }
  // Whether the event runs. Also false if the player is offline or signed out.
  static bool IsEventRunning();
};

struct SpringScoreCollect : ScoreCollect<DBKeys::SpringScore, DBKeys::SpringSeasonEvent> {
  static void IncreaseScore(int scoreAmount) { ScoreAmount += scoreAmount; }
  static void CollectIncreasedScore();
  static bool CanCollectReward();
};

// This collector and the next three count won levels, and store each one at once.
struct DavazuzevIvezaScoreCollect : ScoreCollect<DBKeys::DavazuzevIvezaScore, DBKeys::DavazuzevIvezaEvent> {
  // Whether a won level counts for the duel. The duel's controller sets this function, because a duel lasts half an
  // hour and may go on after the event has ended.
  static inline std::function<bool(bool isEventOn)> DoesLevelCount = [](bool isEventOn) { return isEventOn; };
  static void IncreaseScore(int scoreAmount);
};

struct StarLeagueScoreCollect : ScoreCollect<DBKeys::StarLeagueScore, DBKeys::StarLeagueEvent> {
  // Set by the event's start check.
  static inline bool IsEventActiveAndUnlocked = false;
  static void IncreaseScore(int scoreAmount);
};

struct TeamTournamentScoreCollect : TeamScoreCollect<DBKeys::TeamTournamentScore, DBKeys::TeamTournamentEvent> {};

struct TeamTresureScoreCollect : TeamScoreCollect<DBKeys::TeamTreasureScore, DBKeys::TeamTreasureEvent> {};
