#pragma once

#include "game/meta/quests/engine/MyQuestManager.h"

// Lets an episode's first quests start only when the episode's room is on the device. Otherwise the room must be
// downloaded first.
class EpisodeGate final : public Tracked, public I_QuestGate {
 public:
  // True if the quest requires other quests, and all of them belong to earlier episodes.
  static bool OpensEpisode(const Quest& quest);

  bool MayStart(const Quest& quest) override;
  // Starts all quests that may start now. If a quest still waits for the download of its area, returns the number of
  // this area.
  std::optional<int> StartNewQuests(MyQuestManager& quests);

 private:
  std::optional<int> missingArea;
};
