#include "game/social/teams/TeamScoreKeeper.h"

#include "engine/objects/Description.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/social/teams/TeamManager.h"

REGISTER(TeamScoreKeeper);

void TeamScoreKeeper::OnStart() {
  if (!SPrefs::HasKey(kCountedLevelKey)) SPrefs::SetInt(kCountedLevelKey, SPrefs::GetInt(DBKeys::Level));
  GameDelegates::onUserDataChaged.Add(this, &TeamScoreKeeper::RecountAfterNewLevel);
  // Publishes the levels that the player has won since the last visit to the main screen.
  UserManager::UpdatedUserIfRequire();
  RecountAfterNewLevel();
}

void TeamScoreKeeper::RecountAfterNewLevel() {
  const LBUserDetail& player = *CurrentUser::User();
  if (player.ReachLevel == SPrefs::GetInt(kCountedLevelKey) || player.TeamID.empty()) return;
  if (isCounting || !MyLoginManager::IsLoggedIn() || !TeamManager::CanReachTeams()) return;
  isCounting = true;
  // The player's own record has already been sent, so the database counts the new level.
  TeamManager::Repair(player.TeamID).Then(this, [this, level = player.ReachLevel](CloudResult result) {
    isCounting = false;
    if (result == CloudResult::Done) SPrefs::SetInt(kCountedLevelKey, level);
  });
}
