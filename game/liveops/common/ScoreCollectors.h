#pragma once

#include <functional>
#include <utility>

#include "engine/objects/Component.h"
#include "game/core/store/DBKeys.h"

enum class DropItemType;

// Tells the six collectors below what happens in a level.
class ScoreCollectors final : public Component {
 public:
  static void AddToTotal(const char* key, int amount);
  // The event runs again, and the group under that key, whose points the total still holds, is of an earlier period.
  static bool IsGroupLeftOver(const char* eventName, const char* dataKey);

  void OnCreated() override;
};

// Points that wait in the process until they are added to the event's stored total.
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

  // Adds to the total what this level has brought since it was last stored.
  static void Store(int amount) { ScoreCollectors::AddToTotal(TotalKey, amount - std::exchange(StoredAmount, amount)); }

  static inline int ScoreAmount = 0;
  static inline int StoredAmount = 0;
};

// A team event's points count for the team from the first one on, whether or not the player has opened the event.
template <const char* TotalKey, const char* EventName>
struct TeamScoreCollect : ScoreCollect<TotalKey, EventName> {
  static inline bool IsEventActiveAndUnlocked = false;
  // Parts them from those of an earlier period.
  static inline std::function<void()> BeforeScore;
  static void IncreaseScore(int scoreAmount);
};

// Blast fever and spring count on the board, and keep it only when the level is won. What it has brought stays to be
// shown.
struct BlastFeverScoreCollect : ScoreCollect<DBKeys::BlastScore, DBKeys::BlastFeverEvent> {
  static void IncreaseScore(DropItemType dropType, int scoreAmount);
  static void CollectIncreasedScore() { Store(ScoreAmount); }
  // For who is online and signed in.
  static bool IsEventRunning();
};

struct SpringScoreCollect : ScoreCollect<DBKeys::SpringScore, DBKeys::SpringSeasonEvent> {
  static void IncreaseScore(int scoreAmount) { ScoreAmount += scoreAmount; }
  static void CollectIncreasedScore();
  static bool CanCollectReward();
};

// The duel and the three collectors below count won levels, and store them at once. An event's start check sets its
// IsEventActiveAndUnlocked.
struct DavazuzevIvezaScoreCollect : ScoreCollect<DBKeys::DavazuzevIvezaScore, DBKeys::DavazuzevIvezaEvent> {
  // The duel says so: its half hour may reach past the event's end.
  static inline std::function<bool(bool isEventOn)> DoesLevelCount = [](bool isEventOn) { return isEventOn; };
  static void IncreaseScore(int scoreAmount);
};

struct StarLeagueScoreCollect : ScoreCollect<DBKeys::StarLeagueScore, DBKeys::StarLeagueEvent> {
  static inline bool IsEventActiveAndUnlocked = false;
  static void IncreaseScore(int scoreAmount);
};

struct TeamTournamentScoreCollect : TeamScoreCollect<DBKeys::TeamTournamentScore, DBKeys::TeamTournamentEvent> {};

struct TeamTresureScoreCollect : TeamScoreCollect<DBKeys::TeamTreasureScore, DBKeys::TeamTreasureEvent> {};
