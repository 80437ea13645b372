#include "game/hud/rewards/bubble/CommonPanelHandler.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"

REGISTER(CommonPanelHandler);

void CommonPanelHandler::Describe(Description<CommonPanelHandler>& type) {
  type.Field("canvas", &CommonPanelHandler::canvas)
      .Field("MessageRewardInfoPopup", &CommonPanelHandler::MessageRewardInfoPopup);
}

void CommonPanelHandler::OnCreated() {
  // While one scene replaces another, `instance` may still belong to the old scene. Replace it then.
  if (!instance || instance->Object().GetScene() != Object().GetScene()) instance = this;
}
