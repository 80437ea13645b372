#pragma once

#include "engine/objects/Component.h"

class RewardInfoPopUp;

// Holds the speech bubble that all screens of a scene share: `CommonPanelHandler::instance->MessageRewardInfoPopup`.
class CommonPanelHandler final : public Component {
 public:
  static inline Ref<CommonPanelHandler> instance;

  static void Describe(Description<CommonPanelHandler>& type);

  void OnCreated() override;

  Ref<GameObject> canvas;
  Ref<RewardInfoPopUp> MessageRewardInfoPopup;
};
