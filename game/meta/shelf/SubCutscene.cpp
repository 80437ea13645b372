/*
 * Looks a cutscene up by name and runs it inside another one, completing the outer step when the
 * inner one finishes. ProcessCommandData must come before Execute, because it fills `subName` and
 * `sub`; ExecuteStartup calls it itself.
 */
#include "game/meta/shelf/SubCutscene.h"

#include "engine/objects/Log.h"
#include "engine/time/Random.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"

REGISTER(SubCutscene);
REGISTER(RandomCutscene);

void SubCutscene::ProcessCommandData() {
  subName = ChooseName();
  sub = CutsceneManager->GetCutscene(subName);
}

void SubCutscene::Execute() {
  if (sub) {
    sub->Start().Then(this, &CutsceneCommand::Complete);
    return;
  }
  if (CutsceneManager->CutsceneLogs) Log::Warning("Could not find subcutscene named ", subName);
  // A missing cutscene counts as finished, so the outer one isn't left waiting.
  Complete();
}

void SubCutscene::ExecuteStartup() {
  ProcessCommandData();
  ExecuteAs(CutsceneExecutionMode::Startup);
}

void SubCutscene::ExecuteAs(CutsceneExecutionMode mode) {
  if (sub) sub->ExecutionMode = mode;
  Execute();
}

std::string RandomCutscene::ChooseName() const {
  const std::vector<std::string> names = Strings::Split(Strings::Trim(commandData.GetParam("CutseneNames")), ',');
  return Random::Pick(names);
}
