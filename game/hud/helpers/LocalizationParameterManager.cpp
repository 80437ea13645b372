#include "game/hud/helpers/LocalizationParameterManager.h"

#include "engine/draw/text/Markup.h"
#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"

REGISTER(LocalizationParameterManager);

void LocalizationParameterManager::OnEnabled() {
  TermParameters::Add(this);
  Terms::Changed();
}

std::optional<std::string> LocalizationParameterManager::GetParameterValue(std::string_view name) const {
  if (name == "NUM PLAYERS") return "5";
  if (name != "PlayerName") return std::nullopt;
  const std::string stored = MyDB::GetStringData(DBKeys::GamePlayerName);
  return stored.empty() ? Terms::Get("Player") : Markup::Literal(IsolateName(stored));
}
