#include <gmock/gmock.h>

#include "engine/files/TempFolder.h"
#include "engine/inject/Signals.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/localisation/GameLocalizedLabelUI.h"
#include "game/shell/localisation/LanguageButton.h"
#include "game/shell/localisation/LanguageExt.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "tests/game/shell/widgets/Stage.h"

using testing::ElementsAre;

TEST(Texts, ParametersAreTranslatedAndMissingTextsFallBack) {
  Play({.adjust =
            [](::Setup& setup) {
              setup.content.insert(setup.content.begin(), ::Setup::ProjectFolder() / "tests/data/words");
            }},
       [](Game& game) {
         const Ref<MyLocalizationManager> texts = game.Get<MyLocalizationManager>();
         texts->ChangeLanguage("de");
         SPrefs::SetString("CatName", "Mia");
         const struct {
           const char* key;
           ReplacementList pairs;
           const char* shown;
         } cases[] = {{"You need [[count]] [[item]]", {"count", "5", "item", "Coins"}, "Du brauchst 5 Münzen"},
                      {"You need [[count]] [[item]]", {"count", "1", "count", "2", "Item", "Coins"}, "Du brauchst 1 "},
                      {"only.english", {"item", "Coins"}, "Just Münzen"},
                      {"[[a] [[a]][[b]]", {"a", "[[b]]", "b", "!"}, "[[a] [[b]]!"},
                      {"[CatName] &amp; I\\n", {}, "Mia & I"},
                      {"", {}, ""}};
         for (const auto& one : cases) EXPECT_EQ(texts->GetLocalizedString(one.key, one.pairs), one.shown);
         EXPECT_EQ(Terms::Get("only.english"), "Just [[item]]");

         // Each text counts as its own language does.
         texts->ChangeLanguage("ru");
         EXPECT_EQ(Terms::Get("trial.moves", {3}), "3 хода");
         EXPECT_EQ(Terms::Get("only.english.moves", {21}), "21 moves");
       });
}

TEST(Texts, AChangedFileShowsAtOnceInARunningGame) {
  const TempFolder folder;
  folder.Write("languages/de/terms/trial.json", R"({ "The end": "Aus" })");
  const auto watch = [&](::Setup& setup) {
    setup.content.insert(setup.content.begin(), folder.Path());
    setup.watchContent = true;
  };
  Play({.open = "PopupStage", .language = "de", .adjust = watch}, [&](Game& game) {
    game.Step(10);
    const Text& label = *Put(R"({ "text": "@The end" })").Get<Text>();
    EXPECT_EQ(label.Shown(), "Aus");
    folder.Write("languages/de/terms/trial.json", R"({ "The end": "Ende" })");
    game.Advance(3);
    EXPECT_EQ(label.Shown(), "Ende");
  });
}

TEST(Texts, AConfirmedLanguageReachesEveryOpenLabelAndSurvivesARestart) {
  const DataFolder data;
  Play({.data = data, .open = "LanguageSelectPopup"}, [](Game& game) {
    game.UntilQuiet();
    EXPECT_EQ(Scenes::FindAll<LanguageButton>(true).size(), 2 * MyLocalizationManager::Instance->GetLanguages().size());
    const Text& term = *Put(R"({ "text": "@Coins" })").Get<Text>();
    const Text& own = *Put(R"({ "text": "Coins", "components": { "GameLocalizedLabelUI": {} } })").Get<Text>();
    std::vector<std::string> fired;
    Signals::Process().Subscribe<ChangedLanguageSignal>(
        &own, [&](const ChangedLanguageSignal& signal) { fired.push_back(signal.ActiveLanguageCode); });
    game.TapText("Español");
    game.TapText("Deutsch");
    EXPECT_EQ(term.Shown(), "Coins");
    game.Tap("confirm");
    for (const char* const ignored : {"de", "", " "}) MyLocalizationManager::Instance->ChangeLanguage(ignored);
    EXPECT_EQ(term.Shown(), "Münzen");
    EXPECT_EQ(own.Shown(), "Münzen");
    EXPECT_THAT(fired, ElementsAre("de"));
    EXPECT_FALSE(game.IsPopupOpen("LanguageSelectPopup"));
  });
  Play({.data = data, .open = "LanguageSelectPopup"}, [](Game& game) {
    game.UntilShows("Sprache");
    GameDelegates::Raise_OnBannerAdDisplay(true);
    game.TapText("日本語");
    game.Tap("besideBanner/close");
    EXPECT_FALSE(game.IsPopupOpen("LanguageSelectPopup"));
    EXPECT_EQ(game.Prefs().GetText("Language"), "de");
    for (const LanguageData& language : MyLocalizationManager::Instance->GetLanguages()) {
      EXPECT_TRUE(LanguageExt::GetSmallIcon(language) && LanguageExt::GetBigIcon(language)) << language.Name;
    }
  });
}

TEST(Texts, AFirstStartTakesTheDevicesLanguageIfItIsOffered) {
  for (const auto& choice : {std::pair("es-MX", "es"), {"eo", "en"}, {"est", "en"}}) {
    Device device;
    device.language = choice.first;
    Play({.device = device, .open = "PopupStage"}, [&](Game& game) {
      game.Step(10);
      EXPECT_EQ(game.Prefs().GetText("Language"), choice.second);
      EXPECT_EQ(Terms::Language(), choice.second);
    });
  }
}

TEST(Texts, AThemeChangesOnlyWhatItNames) {
  OnStage([](Game&) {
    GameObject& label = Put(R"({ "text": "a", "components": { "ThemeChanger": { "TextComponent": "#",
      "theameDataList": [ { "fontColor": "#ff0000" }, { "ObjectToOff": "#mark" } ] } }, "children": [ { "name": "mark" } ] })");
    for (const int theme : {0, 1, 5}) label.Get<ThemeChanger>()->SetTheme(theme);
    EXPECT_EQ(label.Get<Text>()->GetColor(), Color::Rgb(0xff0000));
    EXPECT_FALSE(label.Find("mark")->IsActive());
    EXPECT_EQ(label.Get<ThemeChanger>()->ThemeIndex, 5);
  });
}
