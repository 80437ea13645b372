#include "game/startup/home/MakeMatch3Conclusion.h"

#include "engine/objects/Log.h"
#include "engine/time/Random.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(MakeMatch3Conclusion);

void MakeMatch3Conclusion::Describe(Description<MakeMatch3Conclusion>& type) {
  type.Inject(&MakeMatch3Conclusion::_configManager);
}

Promise<> MakeMatch3Conclusion::Execute() {
  LevelProgressPort& results = LevelProgressPort::Get();
  const std::string verdict = results.GetPlayPerformanceConclusion();
  const bool comments = !verdict.empty() && !results.IsCommented() && WantsToComment();
  results.SetCommented();
  if (!comments) return Promise<>::Done();
  if (!CutscenePort::Get().ShowSpeechGroup(verdict, {this, &MakeMatch3Conclusion::OnParallelActionEnd})) {
    Log::Error("Could not find match3 conclusion for type ", verdict);
    return Promise<>::Done();
  }
  OnParallelActionEnd();
  return completed;
}

bool MakeMatch3Conclusion::WantsToComment() const {
  constexpr int kDrawEnd = 99;
  const int percentage = _configManager->GetIntConfiguration("CommentAfterMatch3Percentage", 100);
  return Random::Range(0, kDrawEnd) < percentage && !UnlockPort::Get().IsTipWaitingActivation();
}

void MakeMatch3Conclusion::OnParallelActionEnd() {
  if (--_parallelActionCount == 0) completed.Resolve();
}
