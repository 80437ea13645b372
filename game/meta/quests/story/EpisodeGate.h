#pragma once

#include "game/meta/quests/engine/MyQuestManager.h"

// Keeps the first quests of an episode waiting until their room is on the device.
class EpisodeGate final : public Tracked, public I_QuestGate {
 public:
  // All quests that it requires belong to earlier episodes.
  static bool OpensEpisode(const Quest& quest);

  bool MayStart(const Quest& quest) override;
  // Has the engine look for new quests. Gives the area for whose download one is still waiting.
  std::optional<int> StartNewQuests(MyQuestManager& quests);

 private:
  std::optional<int> missingArea;
};
