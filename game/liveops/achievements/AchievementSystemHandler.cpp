/*
 * Passes requests for the achievement list on to AchievementPopupController, which must already
 * exist, and shows the announcement itself through the popup manager. An announcement takes two
 * steps: ShowAnnouncement puts it up, then the caller starts it.
 */
#include "game/liveops/achievements/AchievementSystemHandler.h"

#include "game/level/enter/LevelEnterPopup.h"
#include "game/liveops/achievements/AchievementPopAnimation.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(AchievementSystemHandler);

void AchievementSystemHandler::Describe(Description<AchievementSystemHandler>& type) {
  // Makes the method callable by this name, so a rename has to keep the text in step with whatever
  // uses it.
  type.Inject(&AchievementSystemHandler::_popupManager)
      .Call("OpenAchievementPopup", &AchievementSystemHandler::OpenAchievementPopup);
}

void AchievementSystemHandler::OpenAchievementPopup() { AchievementPopupController::instance->OpenPopup(); }

void AchievementSystemHandler::CloseAchievementPopup() { AchievementPopupController::instance->ClosePopup(); }

void AchievementSystemHandler::OpenLevelPanel() {
  if (!_popupManager->IsPopupInQueueOrOpen()) LevelEnterPopup::OpenForNextLevel();
}

AchievementPopAnimation* AchievementSystemHandler::ShowAnnouncement(Callback<> Endcallback) {
  return _popupManager->Show<AchievementPopAnimation>({.callback = std::move(Endcallback)});
}

void AchievementSystemHandler::OpenAchievementAnimationPopup(Callback<> Endcallback) {
  // Show can return null, and then no animation is started.
  if (AchievementPopAnimation* const banner = ShowAnnouncement(std::move(Endcallback))) banner->Open();
}

void AchievementSystemHandler::CloseAchievementAnimationPopup() {
  if (_popupManager->IsOpen<AchievementPopAnimation>()) _popupManager->Hide<AchievementPopAnimation>();
}
