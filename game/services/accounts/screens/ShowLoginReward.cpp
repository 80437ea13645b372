#include "game/services/accounts/screens/ShowLoginReward.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/services/accounts/signin/FBRewardHolder.h"

REGISTER(ShowLoginReward);

void ShowLoginReward::Describe(Description<ShowLoginReward>& type) {
  type.Call("ShowLoginRewardOnClick", &ShowLoginReward::ShowLoginRewardOnClick);
}

void ShowLoginReward::ShowLoginRewardOnClick(GameObject* popupSpawnTransform) {
  if (!CommonPanelHandler::instance) return;
  CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(
      FBRewardHolder::boosterInfos, popupSpawnTransform, InfoPopUpLayoutType::HORIZONTAL);
}
