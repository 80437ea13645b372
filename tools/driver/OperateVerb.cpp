/*
 * Adds the command that runs one of the SceneOperations in a begun game. A problem it reports as
 * text becomes a DriverFailure, and an empty text means success.
 */
#include "game/devtools/aids/SceneOperations.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

[[maybe_unused]] const bool kOperateVerb =
    Script::AddVerb("operate TYPE.OPERATION [FIELD=VALUE ..]", [](Game& game, Words& words) {
      const std::string operation = words.Word();
      const std::string fields = words.Rest();
      game.Begin();
      const std::string problem = SceneOperations::Run(operation, fields);
      if (!problem.empty()) throw DriverFailure(problem);
      return Script::Answer{};
    });

}  // namespace
