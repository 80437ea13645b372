#include "game/meta/cutscenes/commands/MakeMatch3Conclusion.h"

#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "engine/time/Random.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/meta/cutscenes/dialogue/RemarkBalloon.h"
#include "game/meta/cutscenes/dialogue/SpeechManager.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(MakeMatch3Conclusion);

void MakeMatch3Conclusion::Describe(Description<MakeMatch3Conclusion>& type) {
  type.Inject(&MakeMatch3Conclusion::_match3ResultTracker)
      .Inject(&MakeMatch3Conclusion::_configManager)
      .Inject(&MakeMatch3Conclusion::_speechManager);
}

void MakeMatch3Conclusion::Execute() {
  const Match3LevelResultType verdict = _match3ResultTracker->GetPlayPerformanceConclusion(false);
  const bool wasCommented = std::exchange(_match3ResultTracker->ResultCommented, true);
  if (verdict == Match3LevelResultType::None || wasCommented || !WantsToComment()) return Complete();
  const SpeechBubble* const group = _speechManager->FindRandomGroupByType(static_cast<SpeechBubbleType>(verdict));
  if (!group) {
    Log::Error("Could not find match3 conclusion for type ", EnumName(verdict));
    return Complete();
  }
  RemarkBalloon::Instance->Show(*group, {this, &MakeMatch3Conclusion::OnParallelActionEnd});
  OnParallelActionEnd();
}

bool MakeMatch3Conclusion::WantsToComment() const {
  constexpr int kDrawEnd = 99;
  const int percentage = _configManager->GetIntConfiguration("CommentAfterMatch3Percentage", 100);
  return Random::Range(0, kDrawEnd) < percentage &&
         Container::Process().Get<MyTipManager>()->GetState() != MyTipManager::TipStateEnum::WaitingActivation;
}

void MakeMatch3Conclusion::OnParallelActionEnd() {
  if (--_parallelActionCount == 0) Complete();
}
