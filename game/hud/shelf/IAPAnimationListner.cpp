/*
 * Switches processObject off when the reward animation of a shop purchase starts, and on again two
 * seconds after it ends. Both handlers are added through AddWhileEnabled, in the name of this
 * component.
 */
#include "game/hud/shelf/IAPAnimationListner.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/shell/helpers/RoutineHandler.h"

REGISTER(IAPAnimationListner);

void IAPAnimationListner::Describe(Description<IAPAnimationListner>& type) {
  type.Field("processObject", &IAPAnimationListner::processObject);
}

void IAPAnimationListner::OnEnabled() {
  GameDelegates::onShopIapRewardAnimationStart.AddWhileEnabled(this, [this] { processObject->SetActive(false); });
  GameDelegates::onShopIapRewardAnimationEnd.AddWhileEnabled(this, &IAPAnimationListner::ShowLater);
}

void IAPAnimationListner::ShowLater() {
  constexpr float kDelay = 2;
  const auto show = [this] {
    // The object can be destroyed during the delay, so it is checked again here.
    if (processObject) processObject->SetActive(true);
  };
  if (RoutineHandler::Instance) RoutineHandler::Instance->WaitAndCallAction(kDelay, {this, show});
}
