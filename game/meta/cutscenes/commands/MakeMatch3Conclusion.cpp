#include "game/meta/cutscenes/commands/MakeMatch3Conclusion.h"

#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/meta/cutscenes/dialogue/RemarkBalloon.h"
#include "game/meta/cutscenes/dialogue/SpeechManager.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(MakeMatch3Conclusion);

namespace {

// The local store's key for the names of the latest remarks, separated by commas.
constexpr char kLastRemarks[] = "LastRemarks";

}  // namespace

void MakeMatch3Conclusion::Describe(Description<MakeMatch3Conclusion>& type) {
  type.Inject(&MakeMatch3Conclusion::_match3ResultTracker)
      .Inject(&MakeMatch3Conclusion::_levelMaster)
      .Inject(&MakeMatch3Conclusion::_configManager)
      .Inject(&MakeMatch3Conclusion::_speechManager);
}

void MakeMatch3Conclusion::Execute() {
  const Match3LevelResultType verdict = Verdict();
  const bool wasCommented = std::exchange(_match3ResultTracker->ResultCommented, true);
  if (verdict == Match3LevelResultType::None || wasCommented || !WantsToComment()) return Complete();
  const SpeechBubble* const group = PickRemark(static_cast<SpeechBubbleType>(verdict));
  if (!group) {
    Log::Error("Could not find match3 conclusion for type ", EnumName(verdict));
    return Complete();
  }
  RemarkBalloon::Instance->Show(*group, {this, &MakeMatch3Conclusion::OnParallelActionEnd});
  OnParallelActionEnd();
}

Match3LevelResultType MakeMatch3Conclusion::Verdict() const {
  using enum Match3LevelResultType;
  const Match3LevelResultType verdict = _match3ResultTracker->GetPlayPerformanceConclusion(false);
  // A bonus level always lasts until the last move, so winning it with that move is a plain win.
  const bool isMeant =
      verdict != LastMoveWin || !_levelMaster->IsBonusLevel(_match3ResultTracker->GetAllResults().back().resultLevel);
  return isMeant ? verdict : Win;
}

// Returns a random remark for this result, if possible one that was not made lately. Otherwise returns the one that was
// made longest ago, and null if there is no remark at all.
const SpeechBubble* MakeMatch3Conclusion::PickRemark(SpeechBubbleType type) const {
  constexpr int kDraws = 24;
  constexpr size_t kRemembered = 12;
  std::vector<std::string> lately = Strings::Split(SPrefs::GetString(kLastRemarks), ',');
  // Returns a remark's place in the list of the latest ones: 0 is the oldest, -1 means that it is not in the list.
  const auto placeInMemory = [&lately](const SpeechBubble& remark) {
    const auto found = std::ranges::find(lately, remark.Name);
    return found == lately.end() ? -1 : int(found - lately.begin());
  };
  const SpeechBubble* group = nullptr;
  for (int draw = 0; draw < kDraws; ++draw) {
    const SpeechBubble* const drawn = _speechManager->FindRandomGroupByType(type);
    if (!drawn) break;
    if (!group || placeInMemory(*drawn) < placeInMemory(*group)) group = drawn;
    if (placeInMemory(*group) < 0) break;
  }
  if (!group) return nullptr;
  std::erase(lately, group->Name);
  lately.push_back(group->Name);
  if (lately.size() > kRemembered) lately.erase(lately.begin());
  SPrefs::SetString(kLastRemarks, Strings::Join(lately, ","));
  return group;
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
