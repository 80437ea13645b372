/*
 * Shows whether achievements are unlocked and whether a prize waits, and opens their list on a
 * press. The icon is chosen once at the start, while the mark is worked out again whenever a
 * change of claims is reported for achievements.
 */
#include "game/liveops/achievements/AchievementButton.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "game/core/items/AllEvents.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(AchievementButton);

void AchievementButton::Describe(Description<AchievementButton>& type) {
  type.Field("_iconImage", &AchievementButton::_iconImage)
      .Field("_lockIconSprite", &AchievementButton::_lockIconSprite)
      .Field("_unlockIconSprite", &AchievementButton::_unlockIconSprite)
      .Field("_notifiactionGO", &AchievementButton::_notifiactionGO)
      .Call("OnAchievementButtonClick", &AchievementButton::OnAchievementButtonClick);
}

void AchievementButton::Init() {
  _iconImage->SetSprite(AchievementStaticClass::IsUnlocked() ? _unlockIconSprite : _lockIconSprite);
  BridgeSignals::OnClaimChanged.Add(this, [this](AllEvents event) {
    if (event == AllEvents::Achievements) SetNotification();
  });
  // The signal reports only later changes, so the present state has to be read once here.
  SetNotification();
}

void AchievementButton::SetNotification() {
  const AchievementPopupController* const list = AchievementPopupController::instance;
  // The list's controller may not exist, and then the mark is hidden.
  _notifiactionGO->SetActive(list && list->HasClaimAvailable());
}

void AchievementButton::OnAchievementButtonClick() {
  // The lock is asked for again at each press. While it holds, a message names the level that
  // unlocks the list.
  if (AchievementStaticClass::IsUnlocked()) return AchievementPopupController::instance->OpenPopup();
  ToastMessageController::Show(Terms::Get("Will be unlocked at level : ", {AchievementStaticClass::UnlockedAt}), false);
}
