/*
 * Shows the letters and newspapers of the story, and the card that introduces a guest. A page is
 * chosen by its id, and its own data decides which popup displays it.
 */
#include "engine/objects/GameObject.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Screens.h"

namespace {

void ShowStoryPage(Game& game, int id) {
  game.Open("PopupStage");
  game.Step();
  const Ref<NewspaperManager> pages = game.Get<NewspaperManager>();
  // Waits for the pages to load, because the lookup below dereferences its result at once and
  // needs the page to be there.
  game.Until("the pages are loaded", [&] { return pages->IsReady(); });
  const NewspaperData& page = *pages->GetNewspaperData(id);
  // The layout picks the popup, so the screen names below must agree with the data: pages 2 and 10
  // are named as newspapers, the others as letters.
  game.Get<PopupManager>()->Show(page.Layout == NewspaperLayout::Letter ? "LetterPopup" : "NewspaperPopup",
                                 {.quickParams = {page}});
  game.Advance(3);
}

void ShowGuestCard(Game& game, int episode) {
  // Going home comes first, so that the chat's instance exists when the card is requested.
  GameSteps::GoHome(game);
  StoryFlowInetweenChat::Instance->ShowCharInfoInBetweenChat(episode, false, {});
  game.Advance(1.5);
}

}  // namespace

SCREEN("LetterPopup/recipe-1", [](Game& game) { ShowStoryPage(game, 1); });
SCREEN("NewspaperPopup", [](Game& game) { ShowStoryPage(game, 2); });
SCREEN("LetterPopup/recipe-2", [](Game& game) { ShowStoryPage(game, 3); });
SCREEN("LetterPopup/recipe-3", [](Game& game) { ShowStoryPage(game, 5); });
SCREEN("LetterPopup/note", [](Game& game) { ShowStoryPage(game, 6); });
SCREEN("LetterPopup/recipe-4", [](Game& game) { ShowStoryPage(game, 7); });
SCREEN("LetterPopup", [](Game& game) { ShowStoryPage(game, 8); });
SCREEN("LetterPopup/recipe-5", [](Game& game) { ShowStoryPage(game, 9); });
SCREEN("NewspaperPopup/last", [](Game& game) { ShowStoryPage(game, 10); });
SCREEN("GuestCard", [](Game& game) { ShowGuestCard(game, 1); });
