#include "game/hud/rewards/bubble/CommonPanelHandler.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"

REGISTER(CommonPanelHandler);

void CommonPanelHandler::Describe(Description<CommonPanelHandler>& type) {
  type.Field("MessageRewardInfoPopup", &CommonPanelHandler::MessageRewardInfoPopup);
}
