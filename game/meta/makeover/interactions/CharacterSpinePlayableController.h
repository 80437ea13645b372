#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// The hands-on tasks of one episode.
class CharacterSpinePlayableController final : public Component {
 public:
  // While the player's skip is carried out. Kinds shorten their effects, and only the task-complete sound is heard.
  static inline bool isSkipRunning = false;

  // `finishAction` comes once the record has been played out; for an unknown id at once.
  void ShowSpine(int PlayableSpineId, Callback<> finishAction);
};
