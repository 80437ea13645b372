#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

// Keeps the stored score of the player's team at the sum of its members' levels. It lives in the team module, so it
// starts whenever the player comes home.
class TeamScoreKeeper final : public Component {
 public:
  // The player's level when he last had his team counted.
  static constexpr char kCountedLevelKey[] = "TeamScoreCountedLevel";

  static inline Ref<TeamScoreKeeper> instance;

  // Counts from the records as the database has them, and writes nothing unless all of them could be read.
  void Recount();

  void OnCreated() override { instance = this; }
  void OnStart() override;

 private:
  void RecountAfterNewLevel();

  Running counting;
};
