#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Moves TargetTransform down if a player's name is shown, to make room for the name.
class TeamQuestUISupportTempScript final : public Component {
 public:
  static void Describe(Description<TeamQuestUISupportTempScript>& type);

  bool IsPlayerNameAvailable() const;

  void OnEnabled() override { Run(MakeRoom()); }

  Ref<GameObject> TargetTransform;
  Ref<GameObject> PlayerNameLabel;

 private:
  Routine MakeRoom();
};
