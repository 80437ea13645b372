#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/feed/EventInfo.h"

// Tells an open inbox how the lava quest stands. Field: icon.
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
