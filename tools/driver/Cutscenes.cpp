#include "tools/driver/Cutscenes.h"

#include "engine/time/Clock.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

constexpr double kLongestScene = 180;
constexpr double kGlance = 0.3;

const bool kCutsceneVerb = Script::AddVerb("cutscene NAME", [](Game&, Words& words) {
  const std::string name = words.Word();
  words.End();
  CutsceneManager::Instance->PlayCutsceneByName(name);
  return Script::Answer{};
});

const bool kWatchVerb = Script::AddVerb("watch", [](Game& game, Words& words) {
  words.End();
  Cutscenes::Watch(game);
  return Script::Answer{};
});

}  // namespace

bool Cutscenes::IsRunning() { return CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning(); }

bool Cutscenes::Answer(Game& game) {
  if (!ProcessInputBlocker::Instance->CanInteractWithUi()) return false;
  for (const char* const page : {"LetterPopup", "NewspaperPopup"}) {
    if (!game.IsPopupOpen(page)) continue;
    game.Back();
    return true;
  }
  const bool asksName = game.IsPopupOpen("NameEnterPopup") || game.IsPopupOpen("PetNameEnterPopup");
  if (!asksName && (PopupManager::Instance->IsAnyPopupOpen() || !game.Find("nextSpeech"))) return false;
  game.Tap(asksName ? "ok" : "nextSpeech");
  return true;
}

void Cutscenes::Watch(Game& game) {
  for (const double limit = Clock::Unscaled() + kLongestScene; IsRunning(); game.Advance(kGlance)) {
    if (Clock::Unscaled() > limit) throw DriverFailure("the cutscene does not end", game.Describe());
    Answer(game);
  }
}
