#include "engine/ui/Image.h"
#include "game/meta/mansion/characters/CharacterAreaLocatorHandler.h"
#include "game/meta/mansion/characters/CharacterNameCollection.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

MansionCharacterAboutManager& LoadedCast(Game& game) {
  const Ref<MansionCharacterAboutManager> cast = game.Get<MansionCharacterAboutManager>();
  game.Until("the cast is loaded", [&] { return cast->IsReady(); });
  return *cast;
}

TEST(Characters, CodeLettersNameTheCastAndAnyOtherTheGuest) {
  OnStage({.data = Player().With("ActiveAreaNo", 3)}, [](Game&, PopupManager&) {
    const std::pair<char, std::string> names[] = {{'D', "Olivia"},    {'S', "Lucas"},     {'R', "Nathan"},
                                                  {'G', "Granny"},    {'P', "Mrs. Plum"}, {'H', "Henry"},
                                                  {'K', "[CatName]"}, {'C', "Iris"},      {'d', "Iris"}};
    for (const auto& [code, name] : names)
      EXPECT_EQ(CharacterNameCollection::Instance->GetMultiLanguagedCharacterNameFromCode(code), name);
    EXPECT_EQ(CharacterNameCollection::Instance->GetMultiLanguagedCharacterName(99), "");
  });
}

TEST(Characters, AMissingPictureGivesTheDefaultOne) {
  OnStage({.data = Player()}, [](Game& game, PopupManager&) {
    MansionCharacterAboutManager& cast = LoadedCast(game);
    Image& image = *GameObject::Spawn("part/icon", Scenes::Find("MainCanvas"))->Get<Image>();
    int answers = 0;
    const Callback<> answer(&cast, [&] { ++answers; });
    const auto shown = [&](std::string_view name, const MansionCharacterAbout* character) {
      cast.SetCharacterDialogSprite(&image, name, answer, character);
      return image.GetSprite()->name;
    };
    EXPECT_EQ(shown("K-surprised", nullptr), "character/cat-point");
    EXPECT_EQ(shown("X-odd", nullptr), "character/restorer-happy");
    EXPECT_EQ(shown("X-odd", cast.GetCharacterByTemplateName("henry")), "character/boy-happy");
    cast.SetCharacterDialogBGSprite(&image, "", answer);
    cast.SetBioSprite(&image, "nobody", answer);
    EXPECT_EQ(image.GetSprite()->name, "backdrop/garden-blurred");
    EXPECT_EQ(answers, 4);
  });
}

TEST(Characters, UnlocksAndPlacesLastOverARestart) {
  const PlayOptions options{.data = Player()};
  OnStage(options, [](Game& game, PopupManager&) {
    MansionCharacterAboutManager& cast = LoadedCast(game);
    EXPECT_TRUE(cast.IsUnlocked("5"));
    EXPECT_FALSE(cast.IsUnlocked("05"));
    EXPECT_EQ(cast.GetSprite(*cast.GetCharacterById("68"))->name, "icon/locked");
    cast.UnlockCharacrtersDataUpdate("68");
    cast.UnlockCharacrtersDataUpdate("68");
    EXPECT_EQ(game.Prefs().GetText("GameUnlockedCharacters"), R"(["68"])");
    CharacterAreaLocatorHandler::Instance->AddLastLocator("Olivia", 3, "piano", 90);
    CharacterAreaLocatorHandler::Instance->SaveLastLocator();
  });
  OnStage(options, [](Game& game, PopupManager&) {
    MansionCharacterAboutManager& cast = LoadedCast(game);
    EXPECT_EQ(cast.GetSprite(*cast.GetCharacterById("68"))->name, "card/captain");
    cast.ClearUnlockCharacter();
    EXPECT_FALSE(cast.IsDogUnlocked());
    cast.RefreshAndReloadAssetBundleDatas();
    EXPECT_TRUE(cast.IsDogUnlocked());
    EXPECT_EQ(CharacterAreaLocatorHandler::Instance->GetLastLocator("Olivia", 3), "piano");
    EXPECT_EQ(CharacterAreaLocatorHandler::Instance->GetLastLocator("Olivia", 4), "");
  });
}

}  // namespace
