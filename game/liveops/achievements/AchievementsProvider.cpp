/*
 * Answers AchievementsPort by forwarding to the controller or the handler, and treats a missing
 * one as having nothing to claim or open.
 */
#include "game/liveops/achievements/AchievementsProvider.h"

#include "game/liveops/achievements/AchievementPopAnimation.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementSystemHandler.h"

// Static in the controller, so it works without an instance.
bool AchievementsProvider::IsUnlocked() const { return AchievementPopupController::IsUnlocked(); }

bool AchievementsProvider::HasClaimAvailable() const {
  return AchievementPopupController::instance && AchievementPopupController::instance->HasClaimAvailable();
}

void AchievementsProvider::OpenList() {
  if (AchievementSystemHandler::Instance) AchievementSystemHandler::Instance->OpenAchievementPopup();
}

void AchievementsProvider::ShowTestAnimation() {
  if (!AchievementSystemHandler::Instance) return;
  // Test takes the place of Open here, and the empty callback means nothing follows the closing.
  if (AchievementPopAnimation* const banner = AchievementSystemHandler::Instance->ShowAnnouncement({})) banner->Test();
}
