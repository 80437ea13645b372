/*
 * Joins a fixed prefix and the booster's enum name into the setting's name, so renaming an
 * enumerator changes which setting is read.
 */
#include "game/shell/settings/UnlockLevels.h"

#include "game/core/items/Match3BoosterType.h"
#include "game/shell/settings/GameConfigManager.h"

int UnlockLevels::Of(Match3BoosterType booster) {
  constexpr int kNever = 50000;
  return GameConfigManager::Instance->GetIntConfiguration(Concat("UnlockLevel.Booster.", EnumName(booster)), kNever);
}
