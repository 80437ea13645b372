#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/DBKeys.h"
#include "game/startup/loading/LoadingAnimation.h"
#include "game/startup/loading/LoadingHintManager.h"
#include "game/startup/shelf/LoadingPanel.h"
#include "tools/driver/Screens.h"

namespace {

// Opens only the curtain of the loading screen, so that it stays closed. It shows the tip with this id, or the logo if
// there is none.
void ShowCurtain(Game& game, int level, std::optional<int> tip) {
  game.Open("PopupStage");
  game.Step();
  Preferences::SetInt(DBKeys::Level, level);
  for (LoadingHint& hint : Assets::Load<LoadingHintCollection>("collections/LoadingHints")->LoadingHints) {
    hint.UnlockLevel = 1;
    hint.Weight = hint.Id == tip;
  }
  Scenes::LoadNow(SceneNames::kLoading, SceneMode::Added);
  game.Get<LoadingAnimation>()->PlayEnter(tip ? SceneNames::kLevel : SceneNames::kMain);
}

// Shows one moment of a film that new players see.
void ShowFilm(Game& game, const std::string& path, float seconds) {
  game.Open("PopupStage");
  Animator& film = *GameObject::Spawn(path, Scenes::Find("MainCanvas"))->Get<Animator>();
  film.PlayFrom("Film", seconds);
  film.SetEnabled(false);
  // The animation of the first film doesn't include its captions, so show the right one here.
  constexpr float kShot = 5;
  if (GameObject* const caption = film.Object().Find(Concat("title", int(seconds / kShot)))) caption->SetActive(true);
}

}  // namespace

SCREEN("Start", [](Game& game) {
  GameSteps::PrepareStore();
  Preferences::SetInt("LanguageSelect", 1);
  game.Until("play is offered", [&] { return game.Find("start"); });
});
SCREEN("Start/awaited", [](Game& game) {
  GameSteps::PrepareStore();
  Preferences::SetInt("LanguageSelect", 1);
  Preferences::SetText("SignInToResume", R"(["Goolge","hazel@example.com","hazel@example.com"])");
  game.SetOnline(false);
  game.Until("it says so", [&] { return game.Find("awaited"); });
});
SCREEN("Home", GameSteps::GoHome);
SCREEN("Home/settings", [](Game& game) {
  GameSteps::GoHome(game);
  game.Tap("gear");
});
SCREEN("Home/waiting", [](Game& game) {
  GameSteps::GoHome(game);
  LoadingPanel::Show();
});
SCREEN("Curtain/logo", [](Game& game) { ShowCurtain(game, 4, std::nullopt); });
SCREEN("Curtain/merge", [](Game& game) { ShowCurtain(game, 1, 1); });
SCREEN("Curtain/combo", [](Game& game) { ShowCurtain(game, 2, 5); });
SCREEN("Curtain/double-tap", [](Game& game) { ShowCurtain(game, 4, 6); });
SCREEN("Curtain/booster", [](Game& game) { ShowCurtain(game, 5, 7); });
SCREEN("Film/arrival", [](Game& game) { ShowFilm(game, "StoryVideoTemplate", 3); });
SCREEN("Film/kitchen", [](Game& game) { ShowFilm(game, "StoryVideoTemplate", 18); });
SCREEN("Film/friends", [](Game& game) { ShowFilm(game, "StoryVideoTemplate2", 8); });
SCREEN("Goodbye", [](Game& game) { game.Open(SceneNames::kQuit); });
