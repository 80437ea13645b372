#include <gmock/gmock.h>

#include <fstream>

#include "engine/draw/text/TextLayout.h"
#include "engine/draw/text/Utf8.h"
#include "engine/files/TempFolder.h"
#include "engine/inject/Signals.h"
#include "engine/run/Setup.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/LocalDate.h"
#include "game/shell/localisation/GameLocalizedLabelUI.h"
#include "game/shell/localisation/LanguageButton.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/TermStore.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/shelf/LanguageExt.h"
#include "tests/driver/Player.h"
#include "tests/game/shell/widgets/Stage.h"
#include "tools/driver/Blemishes.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr char32_t kFirstOtherScript = 0x370;

// False for digits, punctuation and other characters that all scripts share.
bool IsLetter(char32_t code) {
  constexpr std::pair<char32_t, char32_t> kRanges[] = {{'A', 'Z'},    {'a', 'z'},      {0xC0, 0xD6},    {0xD8, 0xF6},
                                                       {0xF8, 0x24F}, {0x370, 0x1FFF}, {0x3040, 0xD7FF}};
  return std::ranges::any_of(kRanges, [=](const auto& range) { return range.first <= code && code <= range.second; });
}

}  // namespace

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
         SPrefs::SetString("CatName", "<b></b>");
         EXPECT_EQ(texts->GetLocalizedString("[CatName] &amp; I\\n", {}), "<lt>b><lt>/b> & I") << "a name is no markup";
         EXPECT_EQ(Terms::Get("only.english"), "Just [[item]]");

         // The plural form follows the language of the text. The second text exists only in English.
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
    EXPECT_TRUE(game.Shows("Sprache") && game.Shows("Bestätigen")) << "he may not be able to read the present one";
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

TEST(Texts, ANewLanguageReachesEverythingAtHome) {
  Play({.data = Player().Level(66), .language = "en"}, [](Game& game) {
    GameSteps::SkipEventDelays();
    GameSteps::GoHome(game);
    game.Advance(2);
    MyLocalizationManager::Instance->ChangeLanguage("ru");
    for (int greetings = 0; greetings < 8 && !GameSteps::OpenPopups().empty(); ++greetings) {
      PopupManager::Instance->HideActivePopup();
      game.Advance(1.2);
    }
    ASSERT_TRUE(game.Shows("Играть"));
    EXPECT_THAT(FindUntranslated(), testing::IsEmpty());
  });
}

TEST(Texts, AFirstStartTakesTheDevicesLanguageIfItIsOffered) {
  const struct {
    const char* language;
    const char* region;
    const char* code;
  } devices[] = {{"es-MX", "", "es"},      {"de", "AT", "de"},    {"fr-CA", "CA", "fr"},
                 {"it_CH", "", "it"},      {"nl", "BE", "nl"},    {"pt-PT", "PT", "pt"},
                 {"pt_BR", "", "pt"},      {"tr", "TR", "tr"},    {"ko", "KR", "ko"},
                 {"ja", "JP", "ja"},       {"ru", "KZ", "ru"},    {"zh", "CN", "zh"},
                 {"zh-Hans-HK", "", "zh"}, {"zh", "SG", "zh"},    {"zh-Hant-TW", "TW", "hk"},
                 {"zh", "TW", "hk"},       {"zh-HK", "HK", "hk"}, {"zh_MO", "", "hk"},
                 {"eo", "", "en"},         {"est", "EE", "en"},   {"", "", "en"}};
  Play({.device = {.language = "es-MX"}, .open = "PopupStage"}, [&](Game& game) {
    game.Step(10);
    EXPECT_EQ(game.Prefs().GetText("Language"), "es");
    EXPECT_EQ(Terms::Language(), "es");
    const LanguageCollection& offered = MyLocalizationManager::LanguageCollection();
    for (const auto& [language, region, code] : devices) {
      Device::Change({.language = language, .region = region});
      EXPECT_EQ(MyLocalizationManager::GetApplicationLanguageCode(), offered.HasLanguageSupport(code) ? code : "en")
          << language << " in " << region;
    }
  });
}

TEST(Texts, NumbersAndDatesAreWrittenAsTheLanguageDoesWhereTheDeviceSpeaksAnother) {
  // The language and country of the device, the language of the game, and how numbers and a date are written.
  const std::tuple<const char*, const char*, const char*, std::string, std::string> cases[] = {
      {"en", "US", "de", "12.345 1,5", "03.04.2026"},      {"en", "US", "en", "12,345 1.5", "4/3/2026"},
      {"en", "US", "fr", "12\u00a0345 1,5", "03/04/2026"}, {"en", "GB", "ja", "12,345 1.5", "2026/4/3"},
      {"de", "DE", "pt", "12.345 1,5", "03/04/2026"},      {"de", "DE", "en", "12,345 1.5", "4/3/2026"},
      {"de", "CH", "de", "12'345 1.5", "03.04.2026"},      {"es", "MX", "es", "12,345 1.5", "3/4/2026"},
      {"zh", "TW", "ru", "12\u00a0345 1,5", "03.04.2026"}};
  OnStage([&](Game&) {
    for (const auto& [language, region, code, numbers, date] : cases) {
      Device::Change({.language = language, .region = region});
      MyLocalizationManager::Instance->ChangeLanguage(code);
      EXPECT_EQ(Terms::Get("{0} {1}", {12345, 1.5}), numbers) << code << " in " << region;
      EXPECT_EQ(LocalDate::Day(DateTime(2026, 4, 3)), date) << code << " in " << region;
    }
  });
}

// A word looks broken if some of its letters come from another font. What players write may mix fonts, but every
// character needs a glyph.
TEST(Texts, EachLanguageIsWrittenInOneFont) {
  OnStage([](Game&) {
    for (const LanguageData& language : MyLocalizationManager::Instance->GetLanguages()) {
      const bool isLatin = Utf8::Decode(language.Name)[0] < kFirstOtherScript;
      std::set<char32_t> letters;
      for (const TermStore::Term& term : TermStore::Get(language.LanguageCode).All()) {
        for (const char32_t code : Utf8::Decode(term.text)) {
          if (IsLetter(code) && isLatin == (code < kFirstOtherScript)) letters.insert(code);
        }
      }
      Terms::SetLanguage(language.LanguageCode);
      for (const char* const style : {"title", "body"}) {
        Text& label = *Put(Concat(R"({ "text": "", "style": ")", style, "\" }")).Get<Text>();
        label.SetPlain(Utf8::Encode(std::u32string(letters.begin(), letters.end())));
        std::map<const Font*, std::string> written;
        const ShapedText& text = label.GetLayout().Text();
        for (int i = 0; i < text.Length(); ++i) {
          for (const ShapedText::Glyph& glyph : text.GlyphsOf(i))
            written[glyph.font] += Utf8::Encode(text.markup.codes.substr(i, 1));
        }
        EXPECT_EQ(label.MissingGlyphs(), "") << language.Name;
        EXPECT_THAT(written, testing::SizeIs(1)) << language.Name << ", " << style;
        label.SetPlain("Zoë Łucja Şükrü Ольга Їжак 민준 さくら 小龙 龍馬 灣 😀");
        EXPECT_EQ(label.MissingGlyphs(), "") << language.Name << ", " << style;
      }
    }
  });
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

// `tools/build-content --draft` marks texts that are still to be translated.
TEST(Texts, NoneWaitsForATranslation) {
  for (const auto& file : std::filesystem::recursive_directory_iterator(Setup::ProjectFolder() / "content/languages")) {
    std::ifstream lines(file.path());
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number)
      EXPECT_THAT(line, Not(HasSubstr("to be translated"))) << file.path().string() << ":" << number;
  }
}

// The lines of the story are tested in ScriptOnScreenTest.cpp, together with their speech box.
TEST(Texts, SharedLabelsFitTheirTextsInEveryLanguage) {
  constexpr std::tuple<const char*, const char*, const char*> kPlaces[] = {
      {"cutscenes/remark-card", "line", "Remarks/"},
      {"level/bubble", "words", "lesson."},
      {"makeover/choices/option", "caption", "choice."},
      {"loading/tips", "tip", "LoadingHint."},
      {"shop/tool-description", "toolName", "BoosterType.title."},
      {"shop/tool-description", "what", "BoosterType.info."},
      {"dailytasks/note", "description", "dailyTask."},
      {"achievements/AchievementCell", "header", "Achievement.title."},
      {"achievements/AchievementCell", "goal", "Achievement.goal."}};
  OnStage([&](Game& game) {
    for (const auto& [place, label, terms] : kPlaces) {
      Text& text = *GameObject::Spawn(place, Scenes::Find("MainCanvas"))->Find(label)->Get<Text>();
      for (const std::string& language : MyLocalizationManager::Instance->GetLanguageCodes()) {
        MyLocalizationManager::Instance->ChangeLanguage(language);
        game.Until("it is spoken", [&] { return Terms::Language() == language; });
        for (const TermStore::Term& term : TermStore::Get().All()) {
          if (!term.key.starts_with(terms)) continue;
          text.SetTerm(term.key, 888);
          EXPECT_EQ(FlawOf(text), "") << language << " " << term.key << ": " << text.Shown();
        }
      }
    }
  });
}
