/*
 * Registers screens of single windows whose texts or layout need a state that opening alone
 * doesn't give. Each one opens its window by name and then shows the missing part through a tap,
 * an event or a manager.
 */
#include "engine/ui/Rect.h"
#include "game/core/services/GameDelegates.h"
#include "game/shell/helpers/HintShowManager.h"
#include "game/shell/helpers/InfoBalloonManager.h"
#include "game/shell/localisation/CalenderDateManager.h"
#include "game/shell/screens/faq/FAQFieldView.h"
#include "tools/driver/Screens.h"

SCREEN("LanguageSelectPopup/banner", [](Game& game) {
  game.Open("LanguageSelectPopup");
  // Raised after the popup is open, so that it is there to react to the banner.
  GameDelegates::Raise_OnBannerAdDisplay(true);
});

SCREEN("FAQPopUp/answer", [](Game& game) {
  game.Open("FAQPopUp");
  game.Get<FAQFieldView>()->ShowTextField(1);
});

SCREEN("FullLives/everything", [](Game& game) {
  game.Open("FullLives");
  game.Step();
  // Shows these parts together, whatever the game would choose, so that they can be seen side by
  // side.
  for (const char* const part : {"passTag", "community", "play", "pass"})
    game.Find("FullLives")->Find(part)->SetActive(true);
});

SCREEN("CalenderManager/monthly", [](Game& game) {
  game.Open("CalenderManager");
  game.Tap("monthly");
});

SCREEN("HintShowManager", [](Game& game) {
  game.Open("HintShowManager");
  game.Get<HintShowManager>()->Init("hint/steps");
  GameObject::Spawn("hint/dates", game.Find("page"))->Get<Rect>()->SetAnchoredPosition({0, -320});
  // Comes after hint/dates has been spawned, because it fills in the dates there.
  CalenderDateManager::instance->Init("01.03.", "07.03.", true);
});

SCREEN("InfoBalloon", [](Game& game) {
  using enum ExchangeTypeEnum;
  game.Open("PopupStage");
  game.Step();
  GameObject& caller = *Scenes::Find("MainCanvas");
  // Four rewards of three kinds share one balloon, placed at the canvas's own position.
  game.Get<InfoBalloonManager>()->Show(caller, ExchangeDataBase(Score, 1, 2500),
                                       {{Score, 2, 5}, {Booster, 1, 2}, {Booster, 4, 3}, {Unlimited, 1, 5400}},
                                       caller.Position());
});
