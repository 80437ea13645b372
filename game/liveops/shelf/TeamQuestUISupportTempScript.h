#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Lowers its target to make room for a player's name, if that is shown. Fields: TargetTransform, PlayerNameLabel.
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
