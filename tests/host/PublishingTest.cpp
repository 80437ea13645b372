#include <gmock/gmock.h>

#include <fstream>
#include <regex>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Assets.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Format.h"
#include "engine/run/App.h"
#include "engine/ui/Terms.h"
#include "engine/web/StagedWeb.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/app/GameSettings.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/liveops/framework/schedule/EventDayData.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/host/Publisher.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr char kSchedule[] = "collections/schedules/CarRaceEvent.json";
constexpr char kPrizes[] = "tandrel/tilvessa/android/a/AllEventRewardFile.json";
constexpr char kBundle[] = "tandrel/tilvessa/android/makeoverepisode4";
constexpr char kLevels[] = "collections/ScriptableLevels/";

// Who edits a copy of the game's content, and publishes it to a database of his own.
class Author {
 public:
  Author() {
    WriteCode("");
    Open().NoteProgram();
  }

  void Edit(const std::string& name, const std::string& what, const std::string& with) {
    Edit(places.content, name, what, with);
  }
  void EditServed(const std::string& name, const std::string& what, const std::string& with) {
    Edit(places.server, name, what, with);
  }
  // Whatever stands there today.
  void SetValue(const std::string& name, const std::string& key, const std::string& value) {
    SetValue(places.content, name, key, value);
  }
  void SetServedValue(const std::string& name, const std::string& key, const std::string& value) {
    SetValue(places.server, name, key, value);
  }
  void WriteCode(const std::string& text) { Write(places.program / "game/Race.cpp", text); }
  void AddLevel() {
    const int number = LevelBeyondTheLast();
    const std::string level = Read(places.content, Concat(kLevels, "0-999/Master_30_WXYZ.json"));
    Write(places.content.front() / kLevels / Concat("0-999/Master_", number, "_WXYZ.json"), level);
    Edit(Concat(kLevels, "LevelInfoCollection.json"), "]}",
         Concat(R"(,{"levelNo":)", number, R"(,"canyLeveltype":0,"candyLevelDifficultyType":0,"testGroupEnum":15}]})"));
    const auto lastLevel = [](int last) { return Concat(R"(["MaxLevel", ")", last, "\"]"); };
    Edit("collections/Settings.json", lastLevel(number - 1), lastLevel(number));
  }
  void AddLanguage() {
    Write(places.content.front() / "languages/la/terms/screens.json", R"({ "More to come!": "Plura veniunt!" })");
  }
  void TakeAllBack() {
    remove_all(places.content.front());
    remove_all(places.server.front());
    WriteCode("");
  }

  Publisher::Report Publish() { return Open().Publish(); }
  std::string PublishedVersionsOf(const std::string& area) {
    return store.Read(DocumentSelection::Of("AssetBundle/MapBundle"), {}).documents.front()[area].Text();
  }
  std::string Database() const { return folder.Path() / "documents.db"; }

 private:
  Publisher Open() {
    const std::string settings = Read(places.content, "settings/server.json");
    return {store, ContentTree::Scan(places), Device().appVersion, Json::Parse(settings)["bundles"]};
  }
  using Roots = std::vector<fs::path>;

  static std::string Read(const Roots& roots, const std::string& name) {
    for (const fs::path& root : roots) {
      if (const auto text = ReadWholeFile(root / name)) return *text;
    }
    return {};
  }
  static void Edit(const Roots& roots, const std::string& name, const std::string& what, const std::string& with) {
    std::string text = Read(roots, name);
    ASSERT_THAT(text, HasSubstr(what)) << name;
    Write(roots.front() / name, text.replace(text.find(what), what.size(), with));
  }
  static void SetValue(const Roots& roots, const std::string& name, const std::string& key, const std::string& value) {
    const std::string text = Read(roots, name);
    std::smatch found;
    ASSERT_TRUE(std::regex_search(text, found, std::regex(Concat('"', key, R"(": ("[^"]*"|\d+))")))) << name;
    Write(roots.front() / name, Concat(found.prefix().str(), '"', key, "\": ", value, found.suffix().str()));
  }
  static void Write(const fs::path& file, const std::string& text) {
    create_directories(file.parent_path());
    std::ofstream(file) << text;
  }

  const TempFolder folder;
  EmbeddedDocuments store{Database(), DocumentRules(), Sqlite::Flush::Never};
  // What he edits lies in front of the game's own.
  ContentTree::Places places{
      {folder.Path() / "content", Setup::ProjectFolder() / "content", Setup::ProjectFolder() / "build/content"},
      {folder.Path() / "server", Setup::ProjectFolder() / "build/server"},
      folder.Path()};
};

// The phone of somebody who had won the last level.
class Phone {
 public:
  explicit Phone(const TrialServer& server) : server(server) {}

  void Play(const std::function<void(Game&)>& body, const std::function<void(::Setup&)>& adjust = {}) const {
    ::Play({.data = data, .language = "de", .realEvents = true, .adjust = adjust}, [&](Game& game) {
      game.Web().Forward(GameSettings::Get().contentAddress, server.Address());
      body(game);
    });
  }

 private:
  const TrialServer& server;
  DataFolder data = Player().Level(LevelBeyondTheLast());
};

std::string RaceBegins() {
  return std::string(EnumName(Assets::Load<EventDayData>("collections/schedules/CarRaceEvent")->WeeklyStartDay));
}
int LastLevel() { return MyCandyLevelMaster::Instance->GetMaxLevelCount(CandyLevelTypeEnum::MainUser); }
std::string RaceBeganInTheProgram() {
  return std::string(
      Json::Parse(*ReadWholeFile(Setup::ProjectFolder() / "content" / kSchedule))["WeeklyStartDay"].Text());
}
std::string RaceBeginsNow() { return RaceBeganInTheProgram() == "Monday" ? "Sunday" : "Monday"; }

void ExpectNews(Game& game) {
  LevelRoad::GoHome(game);
  EXPECT_EQ(RaceBegins(), RaceBeginsNow());
  EXPECT_EQ(Terms::Get("choice.maya-hair-a"), "Riesige Locken");
  EXPECT_EQ(Terms::Get("More to come!"), "Es geht weiter!");
  EXPECT_EQ(LastLevel(), LevelBeyondTheLast());
}

void ExpectAsInstalled(Game& game) {
  LevelRoad::GoHome(game);
  EXPECT_EQ(RaceBegins(), RaceBeganInTheProgram());
  EXPECT_EQ(LastLevel(), LevelBeyondTheLast() - 1);
}

TEST(Publishing, BringsWhatChangedToAnInstalledGameAndNamesWhatNeedsANewProgram) {
  Author author;
  author.SetValue(kSchedule, "WeeklyStartDay", Concat('"', RaceBeginsNow(), '"'));
  author.SetServedValue(kPrizes, "RewardAmount", "345");
  author.AddLevel();
  author.SetValue("languages/de/terms/guests.json", "choice.maya-hair-a", R"("Riesige Locken")");
  author.SetValue("languages/de/terms/screens.json", "More to come!", R"("Es geht weiter!")");
  author.AddLanguage();
  author.Edit("settings/game.json", "content.test", "contents.test");
  author.WriteCode("// faster");
  author.Edit("templates/Popups/CarRaceInfoPopup.json", "{", "{ ");

  const std::string level = Concat("level ", LevelBeyondTheLast());
  const Publisher::Report report = author.Publish();
  EXPECT_THAT(report.published,
              ElementsAre("CarRace: its prizes", "CarRaceEvent: when it runs", Concat(level, " (new)"),
                          "text \"More to come!\" (de)", "text \"choice.maya-hair-a\" (de)", "the language la (new)",
                          "the list of levels", "the tuning sheet"));
  EXPECT_THAT(report.waiting, ElementsAre(HasSubstr("game/Race.cpp"), HasSubstr("settings/game.json"),
                                          HasSubstr("CarRaceInfoPopup.json: it may rely on")));
  EXPECT_THAT(author.Publish().published, IsEmpty());

  const TrialServer server(author.Database());
  const Phone phone(server);
  phone.Play([](Game& game) {
    ExpectNews(game);
    EXPECT_EQ(CarRaceController::instance->RewardOf(1)->RewardsList.front().amount, 345);
    LevelRoad::OpenDoor(game);
    EXPECT_TRUE(game.Shows(Concat(LevelBeyondTheLast())));
  });
  phone.Play([](Game& game) {
    game.SetOnline(false);
    ExpectNews(game);
    for (const std::string& folder : UserFiles::ListFolders("published"))
      UserFiles::Write(Concat("published/", folder, "/", kSchedule), "{");
  });
  // A part is lost: he goes on with what his game came with, until the server can be reached.
  phone.Play([](Game& game) {
    game.SetOnline(false);
    ExpectAsInstalled(game);
  });
  // A newer program knows better.
  phone.Play(ExpectAsInstalled, [](::Setup& setup) { setup.device.appVersion += ".1"; });
  phone.Play([](Game& game) {
    ExpectNews(game);
    UserFiles::Write("published/starts", "3");
  });
  // It seems to keep the game from starting, so it is not taken again.
  phone.Play(ExpectAsInstalled);

  author.TakeAllBack();
  EXPECT_THAT(author.Publish().published, testing::Contains(Concat(level, " (taken back)")));
  author.EditServed(kBundle, "PK", "PK ");
  EXPECT_THAT(author.Publish().published, ElementsAre("makeoverepisode4"));
  EXPECT_THAT(author.PublishedVersionsOf("4"), HasSubstr(R"("EpisodePrefabBundleVersion":2)"));
}

TEST(Publishing, IsForTheNewestProgramOnly) {
  for (const auto& [older, newer] : {std::pair("", "1.0.0"), {"1.0.0", "1.0.1"}, {"1.9.3", "1.10"}, {"9.0", "10.0"}}) {
    EXPECT_TRUE(Publisher::IsOlder(older, newer)) << older;
    EXPECT_FALSE(Publisher::IsOlder(newer, older)) << older;
    EXPECT_FALSE(Publisher::IsOlder(newer, newer)) << newer;
  }
}

TEST(Publishing, AListThatNamesAFileOutsideOfTheContentIsNone) {
  const auto isRead = [](const std::string& name, const std::string& digest) {
    return Publication::Read(Format(R"({{"program":"1","files":{{"{0}":{{"now":"{1}","length":1}}}}}})", name, digest))
        .has_value();
  };
  const std::string digest = Publication::DigestOf("a");
  EXPECT_TRUE(isRead("terms/home.json", digest));
  for (const char* const name : {"../Preferences.db", "terms/../../x", "/etc/x", "a\\\\b", ""})
    EXPECT_FALSE(isRead(name, digest)) << name;
  EXPECT_FALSE(isRead("terms/home.json", "../x"));
  EXPECT_FALSE(Publication::Read("{ half"));
}

}  // namespace
