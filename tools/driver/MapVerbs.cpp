// Commands for the authors of rooms.

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/devtools/maptools/MansionCurveGeneratorScript.h"
#include "game/devtools/maptools/MapAuthoringAids.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

// Collects each line that is logged while the checker exists, whoever logs it, as the details of
// the answer.
Script::Answer ListBatchBreaks(Game& game, Words& words) {
  words.End();
  game.Begin();
  Script::Answer answer;
  GameObject& checker = GameObject::Create("checker");
  // The listener writes into the local `answer`, so it must not be called after this function
  // returns.
  Log::OnLine.Add(&checker, [&answer](LogKind, const std::string& line) { answer.details += line + "\n"; });
  checker.Add<MansionBatchBreakReasonChecker>();
  checker.Destroy();
  return answer;
}

// Works without a running game. In "fall 2 5" the mass is 2 and the radius 5.
Script::Answer MakeFallCurve(Game&, Words& words) {
  MansionCurveGeneratorScript generator;
  generator.mass = float(words.Number());
  generator.radius = float(words.Number());
  words.End();
  generator.Generate();
  return {generator.output.Write().ToText()};
}

const bool kMapVerbsAdded[] = {
    Script::AddVerb("batches", ListBatchBreaks),
    Script::AddVerb("fall MASS RADIUS", MakeFallCurve),
};

}  // namespace
