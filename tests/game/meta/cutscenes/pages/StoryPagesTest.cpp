#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/meta/cutscenes/pages/NewspaperFactory.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/meta/shelf/SupportMessageRewardItem.h"
#include "tests/driver/Languages.h"
#include "tests/game/shell/screens/Stage.h"
#include "tools/driver/Blemishes.h"

namespace {

NewspaperManager& LoadedPages(Game& game) {
  const Ref<NewspaperManager> pages = game.Get<NewspaperManager>();
  game.Until("the pages are loaded", [&] { return pages->IsReady(); });
  return *pages;
}

std::string PopupOfPage(const NewspaperData& page) {
  return page.Layout == NewspaperLayout::Letter ? "LetterPopup" : "NewspaperPopup";
}

TEST(StoryPages, EveryPageIsWholeInEveryLanguage) {
  OnStage({.data = Player()}, [](Game& game, PopupManager& popups) {
    const std::vector<NewspaperData>& pages = LoadedPages(game).NewspaperCollection->Newspapers;
    ASSERT_FALSE(pages.empty());
    ForEachLanguage(game, [&] {
      for (const NewspaperData& page : pages) {
        popups.Show(PopupOfPage(page), {.quickParams = {page}});
        game.Advance(2);
        EXPECT_THAT(FindBlemishes(), testing::IsEmpty()) << page.Title;
        std::vector<std::string> terms{page.Title, page.Text};
        if (GameObject* const lipstick = game.Find("LetterPopup/lipstick")) {
          EXPECT_THAT(lipstick->Get<Image>()->GetSprite()->name,
                      testing::StartsWith(Concat("lipstick/", Terms::Language(), "/piece-")));
        } else {
          terms.push_back(page.Text2);
        }
        for (const std::string& term : terms) {
          const std::string text = Terms::Get(term);
          EXPECT_TRUE(game.Shows(text.substr(0, text.find("<br>")))) << term;
        }
        game.Tap("continue");
        UntilNoPopup(game);
      }
    });
  });
}

TEST(StoryPages, ANewspaperHoldsTheHudAndCannotBeTappedAwayInItsFirstSecond) {
  OnStage({.data = Player()}, [](Game& game, PopupManager& popups) {
    std::vector<bool> hud;
    Signals::Process().Subscribe<SceneButtonsUI_DisplaySignal>(&popups,
                                                               [&](const SceneButtonsUI_DisplaySignal& signal) {
                                                                 if (signal.Key == "NewspaperPopup")
                                                                   hud.push_back(*signal.ShowBottom);
                                                               });
    bool isDone = false;
    GamePopup& paper = *popups.Show("NewspaperPopup", {.callback = {&popups, [&] { isDone = true; }},
                                                       .quickParams = {*LoadedPages(game).GetNewspaperData(2)}});
    game.Advance(0.8);
    paper.Object().GetFirstBelow<Button>(true)->Click();
    EXPECT_FALSE(isDone);
    game.Back();
    UntilNoPopup(game);
    EXPECT_TRUE(isDone);
    EXPECT_THAT(hud, testing::ElementsAre(false, true));
  });
}

TEST(StoryPages, HurriedFingersDoNotPutALetterDownUnread) {
  OnStage({.data = Player()}, [](Game& game, PopupManager& popups) {
    const std::vector<NewspaperData>& pages = LoadedPages(game).NewspaperCollection->Newspapers;
    for (const bool isScrap : {false, true}) {
      const auto page = std::ranges::find_if(pages, [isScrap](const NewspaperData& each) {
        return each.Layout == NewspaperLayout::Letter && each.SpriteName.empty() != isScrap;
      });
      popups.Show("LetterPopup", {.quickParams = {*page}});
      const Vec2 button = game.Reach("continue");
      game.TapAt(button);
      UntilNoPopup(game);
      popups.Show("LetterPopup", {.quickParams = {*page}});
      for (int tap = 0; tap < 4; ++tap) {
        game.Advance(0.25);
        game.TapAt(button);
      }
      EXPECT_TRUE(game.IsPopupOpen("LetterPopup")) << page->Title;
      game.Back();
      UntilNoPopup(game);
    }
  });
}

TEST(StoryPages, OnlyTheMailboxAnnouncesItsNewspapers) {
  OnStage({.data = Player()}, [](Game& game, PopupManager&) {
    NewspaperManager& pages = LoadedPages(game);
    EXPECT_FALSE(pages.GetNewspaperData(999));
    std::vector<std::string> arrived;
    pages.NewspaperArrived.Add(&pages, [&](const Newspaper& paper) { arrived.push_back(paper.SpriteName); });
    pages.AddCutsceneNewspaperFromData(*pages.GetNewspaperData(1));
    const Newspaper paper = pages.CreateNewspaperFromData(*pages.GetNewspaperData(2));
    pages.AddNewspaperToMailbox(paper);
    EXPECT_THAT(arrived, testing::ElementsAre("NewspaperArticles_2"));
    pages.RemoveNewspaper(paper);
    EXPECT_TRUE(pages.MailboxNewspapers.empty());
    EXPECT_EQ(pages.CutsceneNewspapers.size(), 1u);

    KovrinNewspaperData saved = paper.ToFluxNewspaperData();
    EXPECT_EQ(NewspaperFactory::Create(KovrinNewspaperMessage(saved))->CreationTime, paper.CreationTime);
    saved.CreationTime = Concat((int64_t(1) << 62) + 1234);
    EXPECT_EQ(NewspaperFactory::Create(saved)->CreationTime.Ticks(), 1234);
    saved.CreationTime = "12 o'clock";
    EXPECT_FALSE(NewspaperFactory::Create(saved));
  });
}

TEST(StoryPages, ARewardRowReadsItsKindAndAmount) {
  OnStage({.data = Player()}, [](Game& game, PopupManager&) {
    const Ref<GameObject> row = GameObject::Spawn("story/support-reward", Scenes::Find("MainCanvas"));
    SupportMessageRewardItem& item = *row->Get<SupportMessageRewardItem>();
    const ExchangeDataBase coins(ExchangeTypeEnum(1), 1, 0), stars(ExchangeTypeEnum(1), 2, 3);
    item.Init({coins, stars}, stars);
    game.Step();
    EXPECT_EQ(item.GetReward(), stars);
    row->GetFirstBelow<Dropdown>()->SetValue(0);
    row->GetFirstBelow<InputField>()->SetText("3x");
    EXPECT_EQ(item.GetReward(), coins);
    EXPECT_FALSE(item.IsValid());
    game.Tap("cancel");
    EXPECT_FALSE(row);
  });
}

}  // namespace
