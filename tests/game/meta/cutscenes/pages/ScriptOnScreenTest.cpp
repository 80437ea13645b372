#include <set>

#include "engine/objects/Scenes.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatManager.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"
#include "tests/driver/Languages.h"
#include "tests/driver/Player.h"

namespace {

TEST(ScriptOnScreen, EveryLineOfEveryLanguageFitsTheSpeechBoxInLargeLetters) {
  constexpr float kSmallestLetters = 40, kSmallestNarrow = 38;
  Player player;
  player.With("GamePlayerName", "Wilhelmina Womb").With("CatName", "Marshmallow");
  Play({.data = player}, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Get<MansionChatManager>()->StartDialog("gamestart-1");
    game.Advance(1);
    Text& box = *game.Get<MansionChatArea>()->text;
    const MyLocalizationManager& words = *game.Get<MyLocalizationManager>();
    std::vector<std::string> lines;
    for (int episode = 1; Terms::Has(Concat("Episodes/", episode)); ++episode)
      std::ranges::move(words.GetLocalizationKeysWithPrefix(Concat("Story", episode, "/")), std::back_inserter(lines));
    ASSERT_GT(lines.size(), 300u);
    // Lines that are spoken when something in the room has just become new. Their speech box is narrow, so that it
    // doesn't cover the new thing.
    std::set<std::string> narrowLines;
    for (const MansionChat& talk : game.Get<MansionChatDataManager>()->GetCollection().Dialogs) {
      for (const Speech& speech : talk.speechs) {
        if (speech.IsBesideNews) narrowLines.insert(speech.text);
      }
    }
    EXPECT_GT(narrowLines.size(), 20u);
    ForEachLanguage(game, [&] {
      for (const std::string& line : lines) {
        const bool isNarrow = narrowLines.contains(line.substr(line.find('/') + 1));
        game.Get<MansionChatArea>()->KeepToSpeaker(isNarrow);
        box.SetTerm(line);
        const std::string shown = box.Shown();
        EXPECT_FALSE(box.IsCut()) << shown;
        EXPECT_LE(box.LineCount(), isNarrow ? 3 : 2) << shown;
        EXPECT_GE(box.ShownSize(), isNarrow ? kSmallestNarrow : kSmallestLetters) << shown;
        EXPECT_EQ(box.MissingGlyphs(), "") << shown;
        EXPECT_EQ(shown.find_first_of("[]{}<>*"), shown.npos) << shown;
      }
    });
  });
}

TEST(ScriptOnScreen, EveryGuestsCardIsWholeInEveryLanguage) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    ForEachLanguage(game, [&] {
      for (int episode = 1; StoryFlowInetweenChat::GetCharacterSprite(episode); ++episode) {
        StoryFlowInetweenChat::Instance->ShowCharInfoInBetweenChat(episode, false, {});
        game.Advance(1);
        EXPECT_TRUE(game.Shows(Terms::Get(Concat("Episodes/", episode))));
        for (const Text* const text : StoryFlowInetweenChat::Instance->Object().GetBelow<Text>())
          EXPECT_FALSE(text->IsCut() || text->HasMissingGlyphs()) << text->Shown();
      }
    });
  });
}

TEST(ScriptOnScreen, TheCardStaysForItsLineAndAFastForwardPassesIt) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    CutsceneManager& cutscenes = *game.Get<CutsceneManager>();
    const auto tapUntil = [&](const std::string& text) {
      for (int taps = 0; taps < 60 && !game.Shows(text); ++taps) {
        game.TapAt({300, 100});
        game.Advance(0.5);
      }
      EXPECT_TRUE(game.Shows(text));
    };
    cutscenes.PlayCutsceneByName("gamestart");
    game.UntilShows("Lovely cake");
    game.Advance(0.5);
    EXPECT_TRUE(StoryFlowInetweenChat::Instance->IsBackgroundShown());
    EXPECT_FALSE(game.Shows("Out of the Storm"));
    tapUntil("The half where");
    game.Advance(2);
    game.TapAt({300, 100});
    game.Until("the screen closes", [] { return Scenes::Find("SomeTimeLater(Clone)"); });
    EXPECT_TRUE(StoryFlowInetweenChat::Instance->IsBackgroundShown()) << "the room flashes up";
    game.UntilShows("One storm later");
    EXPECT_FALSE(StoryFlowInetweenChat::Instance->IsBackgroundShown());
    tapUntil("Tomorrow is her first interview");
    game.Advance(5);
    EXPECT_TRUE(game.Shows("Out of the Storm"));
    tapUntil("Is this a guest house?");
    EXPECT_FALSE(game.Shows("Out of the Storm"));
    EXPECT_FALSE(StoryFlowInetweenChat::Instance->IsBackgroundShown());

    game.Tap("skipCutscene");
    game.Until("the scene has ended", [&] { return !cutscenes.IsAnyCutsceneRunning(); });
    cutscenes.PlayCutsceneByName("gamestart");
    game.UntilShows("Lovely cake");
    tapUntil("One storm later");
    game.Tap("skipCutscene");
    game.Until("the scene has ended again", [&] { return !cutscenes.IsAnyCutsceneRunning(); });
    EXPECT_FALSE(StoryFlowInetweenChat::Instance->IsBackgroundShown());

    // At this moment the guest is still moving into place for the dialogue.
    cutscenes.PlayCutsceneByName("gamestart");
    tapUntil("One storm later");
    game.UntilShows("Out of the Storm");
    cutscenes.SkipCutscene();
    game.Until("the scene ends without a word", [&] { return !cutscenes.IsAnyCutsceneRunning(); });
    EXPECT_FALSE(StoryFlowInetweenChat::Instance->IsBackgroundShown());
  });
}

}  // namespace
