#pragma once

#include <vector>

#include "engine/objects/Component.h"

// How fast the rivals of one contest are.
struct RivalSpeed {
  static void Describe(Description<RivalSpeed>& type);

  // The time of an average rival's level, in per cent of the player's pace.
  int percentOfPace = 100;
  // How much of the spread between the rivals counts.
  float spread = 1;
};

// The rivals in race and duel play as fast as the player wins: whoever needs eleven minutes from one won level to the
// next meets rivals who need about as long. It hears of each won level, and lives as long as the process.
// Fields: WinsRemembered, LeastMinutes, MostMinutes, FirstMinutes, Offsets.
class RivalPace final : public Component {
 public:
  static inline Ref<RivalPace> Instance;
  static void Describe(Description<RivalPace>& type);

  // The mean of the last times from one won level to the next, in seconds of active play.
  int Seconds() const;
  // The same of about a week's wins: on a short day most of the time goes by beside the board, on a long one little.
  int UsualSeconds() const;
  // Seconds for a level, one for each rival and all different while there are enough of them.
  std::vector<int> LevelTimes(int count, const RivalSpeed& speed) const;

  void OnCreated() override;

 private:
  void NoteWin() const;
  int MeanOfLast(int wins) const;

  int WinsRemembered = 1;
  float LeastMinutes = 0;
  float MostMinutes = 0;
  float FirstMinutes = 0;
  // In per cent of the pace.
  std::vector<int> Offsets;
};
