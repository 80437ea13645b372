#include "tests/driver/Player.h"

#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/records/KovrinDataConstants.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "game/core/wallet/DataStoreManager.h"

namespace {

// When the player has seen one of these parts of the opening, its key is stored with its own name as the value.
constexpr const char* kStoryMarks[] = {DBKeys::GameStartFirstTime2, DBKeys::GameLongVideoKey,
                                       DBKeys::GameStartFirstTime};

}  // namespace

int LevelBeyondTheLast() {
  const std::filesystem::path catalogue =
      Setup::GameContent().back() / "collections" / "ScriptableLevels" / "LevelInfoCollection.json";
  return int(Json::Parse(ReadWholeFile(catalogue).value())["candyLevelInfos"].Size()) + 1;
}

Player::Player() {
  Prepare(&MyDB::ResetDatabase);
  Level(1);
  // The player has seen the starter offer, and it doesn't come again.
  With(DBKeys::StarterPackPopupShow, 1).With(DBKeys::StarterPackLevelInverval, 100000);
  // The player has signed in before, and got the gift for that.
  With(DBKeys::FBLoginRewardCollected, 1);
  for (const char* const mark : kStoryMarks) With(mark, mark);
}

Player& Player::Level(int level) { return With(DBKeys::Level, level); }
Player& Player::Coins(int coins) { return With(DBKeys::CoinStorage, coins); }
Player& Player::Stars(int stars) { return With(DBKeys::StarStorage, stars); }
Player& Player::Lives(int lives) { return With(DBKeys::LifeStorage, lives); }
Player& Player::Area(int area) { return With(DBKeys::ActiveAreaNo, area); }
Player& Player::Episode(int episode) {
  return With(DBKeys::ActiveEpisodeNo, episode).With(DBKeys::StoryEpisodeNo, episode);
}

Player& Player::Boosters(Match3BoosterType booster, int count) {
  Prepare([=] { DataStoreManager::SetAmount(booster, count - DataStoreManager::GetAmount(booster)); });
  return *this;
}

Player& Player::BeforeTheStory() {
  for (const char* const mark : kStoryMarks) Prepare([mark] { Preferences::Delete(mark); });
  return *this;
}

Player& Player::Records(std::function<void(MySaveSystemDataModel&)> change) {
  Prepare([change = std::move(change)] {
    auto model =
        JsonSupport::LoadFromString<MySaveSystemDataModel>(Preferences::GetText(DBKeys::GameDataModelKey)).value();
    change(model);
    for (const std::string_view keyword : KovrinDataConstants::dataSyncKeywords) model.GetData(keyword)->serialize();
    Preferences::SetText(DBKeys::GameDataModelKey, Json::Write(model));
  });
  return *this;
}

Player& Player::With(std::string key, Preferences::Value value) {
  DataFolder::With(std::move(key), std::move(value));
  return *this;
}
