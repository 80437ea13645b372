/*
 * Starts cutscenes by name and steers running ones to their end by tapping what a player would
 * tap. Watch is the loop: in each round it settles an open choice or tries to skip, otherwise
 * deals with the Hands task, lets the caller look at the spoken line, and lets Answer move on. The
 * buttons come and go with the scene, so each round looks for them again and keeps no pointers.
 */
#include "tools/driver/Cutscenes.h"

#include "engine/input/Input.h"
#include "engine/objects/NameHint.h"
#include "engine/time/Clock.h"
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "tools/driver/Game.h"
#include "tools/driver/Hands.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace {

constexpr double kSceneTimeoutSeconds = 180;
constexpr double kGlance = 0.3;
constexpr double kLookAtAChoice = 0.8;

// Only starts the scene and doesn't wait for its end; "watch" can follow it. The name is checked
// against the list first, so that a typing error gets a hint.
const bool kCutsceneVerb = Script::AddVerb("cutscene NAME", [](Game&, Words& words) {
  const std::string name = words.Word();
  words.End();
  std::vector<std::string> known;
  for (const CutsceneData& scene : CutsceneManager::Instance->GetCutsceneDataList()) known.push_back(scene.name);
  if (std::ranges::count(known, name) == 0)
    throw DriverFailure(Concat("there is no cutscene \"", name, "\" here", NameHint(name, known)));
  CutsceneManager::Instance->PlayCutsceneByName(name);
  return Script::Answer{};
});

const bool kWatchVerb = Script::AddVerb("watch [skip]", [](Game& game, Words& words) {
  const bool skips = words.Take("skip");
  words.End();
  Cutscenes::Watch(game, {.skips = skips});
  return Script::Answer{};
});

// Taps the button only if it can be pressed now, and then returns true. Doesn't wait, because a scene may remove its
// buttons a moment later.
bool TapIfOffered(Game& game, const std::string& name) {
  GameObject* const button = game.Find(name);
  // The button must exist, be interactable and have a point that can be reached. If one of these
  // fails, nothing is tapped.
  const auto point = button && Input::IsInteractable(*button) ? Sight::ReachOf(*button).point : std::nullopt;
  if (point) game.TapAt(*point);
  return point.has_value();
}

// Returns true only if it has closed an open panel. Without `pick`, it confirms whatever is
// selected already.
bool Choose(Game& game, const Cutscenes::Manner& manner) {
  const Ref<MakeOverChoiceScrollGenerator> panel = MakeOverChoiceScrollGenerator::Instance;
  if (!panel || !panel->IsOpen()) return false;
  if (manner.pick) {
    const int column = panel->CurrentDataModel->C2.Item2 ? 1 : 0;
    // If `pick` returns 2 for column 1, this taps "column-1/option-2".
    game.Tap(Concat("column-", column, "/option-", manner.pick(panel->PlayTaskID, column)));
    game.Advance(kLookAtAChoice);
  }
  game.Tap("ChoicePanel/ok");
  return true;
}

void LookAtLine(Game& game, const Cutscenes::Manner& manner) {
  // In seconds. The lips of a speaking guest move for this long.
  constexpr double kUntilAllAreStill = 2.6;
  if (!manner.look || !game.Find("nextSpeech")) return;
  // The wait for the whole line comes before the pause, so that `look` sees the full text and
  // still figures.
  game.Until("the line is whole", [] { return !MansionChatWindow::Instance->Speech->isLoading; });
  game.Advance(kUntilAllAreStill);
  manner.look();
}

// While the hands are showing, only their own button is tried. Otherwise "skipReveal" goes first,
// and "skipCutscene" is left alone once a skip is under way.
bool Skip(Game& game) {
  if (Hands::IsShowing(game)) return TapIfOffered(game, "skipTask");
  return TapIfOffered(game, "skipReveal") ||
         (!CutsceneSkipController::IsSkipping() && TapIfOffered(game, "skipCutscene"));
}

}  // namespace

// Also false without a manager; Watch then returns at once.
bool Cutscenes::IsRunning() { return CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning(); }

// Returns true if it tapped something. The order matters: letters and name questions are popups
// themselves, so they must be handled before the test that gives up on any open popup.
bool Cutscenes::Answer(Game& game) {
  if (!ProcessInputBlocker::Instance->CanInteractWithUi()) return false;
  for (const char* const page : {"LetterPopup", "NewspaperPopup"}) {
    if (game.IsPopupOpen(page)) return TapIfOffered(game, Concat(page, "/continue"));
  }
  const bool asksName = game.IsPopupOpen("NameEnterPopup") || game.IsPopupOpen("PetNameEnterPopup");
  if (!asksName && (PopupManager::Instance->IsAnyPopupOpen() || !game.Find("nextSpeech"))) return false;
  game.Tap(asksName ? "ok" : "nextSpeech");
  return true;
}

void Cutscenes::Watch(Game& game, const Manner& manner) {
  // The limit is set once for the whole scene, not for each round. `continue` also passes through
  // game.Advance, so the game gets time after every tap.
  for (const double limit = Clock::Unscaled() + kSceneTimeoutSeconds; IsRunning(); game.Advance(kGlance)) {
    if (Clock::Unscaled() > limit) throw DriverFailure("the cutscene does not end", game.Describe());
    // After a choice or a skip the screen may have changed, so the rest of the round is left out.
    if (Choose(game, manner) || (manner.skips && Skip(game))) continue;
    if (!Hands::IsShowing(game))
      Hands::Uncover(game);
    else if (!manner.skips)
      Hands::Work(game);
    // Must come before Answer, whose tap on "nextSpeech" would take the line away.
    LookAtLine(game, manner);
    Answer(game);
  }
}
