/*
 * Compares the player's stored level with TeamUnlockLevel to tell whether teams are open, and
 * writes that level into the lock labels whenever the component is enabled.
 */
#include "game/social/community/TeamFunctionlityOnLevel.h"

#include "engine/objects/Description.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"

REGISTER(TeamFunctionlityOnLevel);

void TeamFunctionlityOnLevel::Describe(Description<TeamFunctionlityOnLevel>& type) {
  type.Field("TeamUnlockLevel", &TeamFunctionlityOnLevel::TeamUnlockLevel)
      .Field("UnlockLevelText", &TeamFunctionlityOnLevel::UnlockLevelText)
      .Field("lockedTabButton", &TeamFunctionlityOnLevel::lockedTabButton);
}

void TeamFunctionlityOnLevel::InitializeFunctionality() {
  for (const Ref<Text>& label : UnlockLevelText) label->SetTerm("community.locked", TeamUnlockLevel);
}

bool TeamFunctionlityOnLevel::IsUnlockedTeamFunctionality() const {
  // The limit is inclusive: with a TeamUnlockLevel of 20, level 20 is unlocked and level 19 isn't.
  return MyDB::GetIntData(DBKeys::Level) >= TeamUnlockLevel;
}
