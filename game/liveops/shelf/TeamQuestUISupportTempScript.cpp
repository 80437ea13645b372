#include "game/liveops/shelf/TeamQuestUISupportTempScript.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(TeamQuestUISupportTempScript);

void TeamQuestUISupportTempScript::Describe(Description<TeamQuestUISupportTempScript>& type) {
  using Self = TeamQuestUISupportTempScript;
  type.Field("TargetTransform", &Self::TargetTransform).Field("PlayerNameLabel", &Self::PlayerNameLabel);
}

bool TeamQuestUISupportTempScript::IsPlayerNameAvailable() const {
  return PlayerNameLabel && PlayerNameLabel->IsActiveInTree();
}

Routine TeamQuestUISupportTempScript::MakeRoom() {
  // Wait a moment: the name appears only after this object has been activated.
  constexpr double kSecondsForName = 0.02;
  constexpr float kLoweredY = -20;
  co_await UnscaledSeconds(kSecondsForName);
  if (!IsPlayerNameAvailable()) co_return;
  Vec3 position = TargetTransform->LocalPosition();
  position.y = kLoweredY;
  TargetTransform->SetLocalPosition(position);
}
