#pragma once

#include "game/meta/quests/engine/MyQuestManager.h"

// Keeps the first quests of an episode waiting until the story asks for them, and their room is on the device. The
// engine would start them in silence as soon as the episode before is finished, and so move the story to the next
// area ahead of the old one's full bar and chest.
class EpisodeGate final : public Tracked, public I_QuestGate {
 public:
  // All quests that it requires belong to earlier episodes.
  static bool OpensEpisode(const Quest& quest);

  bool MayStart(const Quest& quest) override;
  // Has the engine look for new quests with the gate open. Gives the area for whose download a quest is still waiting.
  std::optional<int> Admit(MyQuestManager& quests);

 private:
  bool isOpen = false;
  std::optional<int> missingArea;
};
