#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/feed/EventInfo.h"

// Tells the inbox the state of the lava quest, when the inbox opens and when the state changes.
class FrozenQuestEventConditions final : public Component {
 public:
  static void Describe(Description<FrozenQuestEventConditions>& type);

  void SetStatus();

  void OnCreated() override;

 private:
  void OnCardBtnClick();

  std::shared_ptr<const Sprite> icon;
  EventInfo thisEvent;
};
