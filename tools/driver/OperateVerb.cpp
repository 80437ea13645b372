#include "engine/objects/Strings.h"
#include "game/devtools/aids/SceneOperations.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

[[maybe_unused]] const bool kOperateVerb =
    Script::AddVerb("operate TYPE.OPERATION [FIELD=VALUE ..]", [](Game& game, Words& words) {
      const std::string operation = words.Word();
      std::vector<std::string> fields;
      while (!words.IsEmpty()) fields.push_back(words.Word());
      game.Begin();
      const std::string problem = SceneOperations::Run(operation, Strings::Join(fields, " "));
      if (!problem.empty()) throw DriverFailure(problem);
      return Script::Answer{};
    });

}  // namespace
