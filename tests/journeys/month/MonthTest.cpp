#include <gmock/gmock.h>

#include <fstream>
#include <set>
#include <sstream>

#include "engine/cloud/Telemetry.h"
#include "engine/device/StandIns.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/panel/ButtonRail.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/screens/PopupButton.h"
#include "game/social/teams/TeamManager.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/journeys/month/Haste.h"
#include "tests/journeys/month/Regular.h"
#include "tools/driver/SignIn.h"

namespace {

constexpr int kDays = 30;
constexpr int kSittingHours[] = {8, 13, 20};
constexpr int kTriesInASitting = 6;
constexpr int kTriesInALongEvening = 24;
constexpr int kTeamDay = 10;
constexpr int kOfflineDay = 13;
constexpr int kHurriedEvery = 5;
constexpr int kTileDay = 18;
constexpr int kDaysOnADevice = 4;
constexpr int kMonday = 1;

int LastLevel() { return LevelBeyondTheLast() - 1; }

// Popups that the player must have seen by the end of the month. Those behind the event buttons are checked in
// ExpectRailsMet.
constexpr const char* kScreensToMeet[] = {"AchievementPopup", "BoosterBagpackPopUp",      "DailyRewardInitilizer",
                                          "DailyTaskMaster",  "GranyMissionPopUp",        "NewsFeedPopUp",
                                          "OutOfMovePopUp",   "PlayTimeRewardController", "SecretHatPlayAreaPopUp"};

DateTime TimeOf(int day, int hour) { return DateTime(2026, 3, 4, 0, 0, 0).AddDays(day).AddHours(hour); }

// Returns how many days ago the last long evening was. Day 1 is a Thursday, so `day + 3` is the number of the weekday,
// and 1 is Monday.
int DaysSinceLongEvening(int day) {
  const char* const wanted = std::getenv("MANOR_MONTH_EVENING");
  return (day + 3 - (wanted ? std::atoi(wanted) : kMonday) + 7) % 7;
}

bool IsLongEvening(int day, int sitting) {
  return DaysSinceLongEvening(day) == 0 && sitting == std::ssize(kSittingHours) - 1;
}

// Returns the level that the player should have won by then. The last level is planned some days before the month ends,
// because some levels need several tries.
int LevelsWantedBy(int day, int sitting) {
  constexpr int kSinceLongEvening[] = {16, 1, 1, 3, 2, 1, 1};
  const auto on = [&](int number) { return kSinceLongEvening[DaysSinceLongEvening(number)]; };
  int levels = on(day) * (sitting + 1) / int(std::size(kSittingHours));
  if (IsLongEvening(day, 2) && !IsLongEvening(day, sitting)) levels = 0;
  for (int earlier = 1; earlier < day; ++earlier) levels += on(earlier);
  return std::min(levels, LastLevel());
}

// Plays until the player has won the level `wanted`, or has tried often enough. A hurried player leaves the buttons of
// the main screen for another day.
void Sit(Regular& player, int wanted, int mostTries, bool isHurried = false) {
  player.Settle();
  if (!isHurried) player.AnswerCalls();
  for (int tries = 0; tries < mostTries && player.Level() <= wanted && player.PlayLevel(); ++tries) {
    player.SpendStars();
  }
  player.SpendStars();
  if (!isHurried) player.AnswerCalls();
}

// A player who has begun a duel plays until its time is over.
void EndDuel(Regular& player) {
  using enum DavazuzevIvezaController::EventState;
  const auto isRunning = [] { return DavazuzevIvezaController::instance->UpdateScore() == Running; };
  for (int tries = 0; tries < kTriesInALongEvening && isRunning() && player.PlayLevel(); ++tries) player.SpendStars();
}

void LiveDay(Game& game, Regular& player, int day) {
  SCOPED_TRACE(Concat("day ", day));
  game.SetOnline(day != kOfflineDay);
  player.WakeUp();
  for (int sitting = 0; sitting < std::ssize(kSittingHours); ++sitting) {
    const double away = (TimeOf(day, kSittingHours[sitting]) - Clock::Utc()).TotalSeconds();
    if (away > 0) game.Background(away);
    const bool hasTime = IsLongEvening(day, sitting);
    if (hasTime) player.WakeUp();
    const int mostTries = hasTime ? kTriesInALongEvening : kTriesInASitting;
    Sit(player, LevelsWantedBy(day, sitting), mostTries, day % kHurriedEvery == 0);
    if (hasTime) EndDuel(player);
  }
  if (day == kTeamDay) {
    SignIn::As(game);
    player.Settle();
    player.JoinTeam();
  }
  if (day == kTileDay) player.PlayTileGames();
  player.diary.CloseDay(day);
}

std::string Read(const std::filesystem::path& file) {
  std::ifstream stream(file);
  return {std::istreambuf_iterator<char>(stream), {}};
}

std::string Stored(Game& game) {
  std::string has;
  for (const char* const key : {DBKeys::Level, DBKeys::CoinStorage, DBKeys::StarStorage, DBKeys::MalletBoosterStorage,
                                DBKeys::MultiColorBoosterStorage, DBKeys::StoryEpisodeNo, DBKeys::TileMatchLevel}) {
    has += Concat(key, " ", game.Prefs().GetInt(key), "\n");
  }
  return has;
}

// Returns more that must be the same on another device: whether the player is in a team, and whether the story is over.
std::string Ties() {
  return Concat("team ", TeamManager::IsJoinedTheTeam(), " story ", QuestTaskController::Instance->IsStoryOver());
}

bool HasTablet() { return std::getenv("MANOR_MONTH_TABLET") != nullptr; }

// With MANOR_MONTH_TABLET=1 the player changes between phone and tablet every few days, once there is an account.
bool IsOnTablet(int day) { return HasTablet() && day > kTeamDay && (day - kTeamDay - 1) / kDaysOnADevice % 2 == 0; }

bool ChangesDevice(int day) { return IsOnTablet(day) != IsOnTablet(day - 1); }

// The days after which the device ends the game. The last run is long, so that a memory leak shows.
std::vector<int> LastDaysOfRuns() {
  const bool isCold = std::getenv("MANOR_MONTH_COLD") || Haste::IsHasty();
  std::vector<int> days;
  for (int day = 1; day <= kDays; ++day) {
    if (isCold || day == 1 || day == 3 || day == kDays || ChangesDevice(day + 1)) days.push_back(day);
  }
  return days;
}

void SignInOnNewDevice(Game& game) {
  game.UntilPopup("LanguageSelectPopup", 40);
  game.Tap("LanguageSelectPopup/close");
  SignIn::As(game);
}

// Goes on with the game on this device, and checks that everything is as it was left on the other one.
void GoOnFromOther(Game& game, const SharedCloud& cloud) {
  if (game.Prefs().Has("Login_UserID")) {
    // The game may restart when it gets what was done on the other device. So go home twice.
    for (int times = 0; times < 2; ++times, game.Advance(3)) GameSteps::GoHome(game);
  } else {
    SignInOnNewDevice(game);
    game.Advance(3);
  }
  EXPECT_EQ(Stored(game), Read(cloud.File("stored.txt")));
  EXPECT_EQ(Ties(), Read(cloud.File("ties.txt")));
}

void TakeUp(Game& game, const SharedCloud& cloud, int day) {
  SCOPED_TRACE(Concat("taken up on day ", day));
  if (ChangesDevice(day)) return GoOnFromOther(game, cloud);
  GameSteps::PrepareStore();
  EXPECT_EQ(Stored(game), Read(cloud.File("stored.txt")));
}

// Looks at the old device once more, without a network, before the player takes the other one. On the new day each
// device pays what the day before has left to claim. The player must get it only once.
void LookInTheMorning(Game& game, const SharedCloud& cloud, int day) {
  game.SetUtc(TimeOf(day, kSittingHours[0] - 1));
  game.SetOnline(false);
  GameSteps::GoHome(game);
  game.Advance(3);
  std::ofstream(cloud.File("stored.txt")) << Stored(game);
  game.Kill();
}

void Leave(Game& game, Regular& player, const SharedCloud& cloud) {
  if (Haste::IsHasty()) player.BreakOff();
  // It takes the player a moment to change devices.
  if (HasTablet()) game.Advance(3);
  game.SetInBackground(true);
  game.Advance(1);
  std::ofstream(cloud.File("stored.txt")) << Stored(game);
  std::ofstream(cloud.File("ties.txt")) << Ties();
  for (const std::string& screen : player.met) std::ofstream(cloud.File("met.txt"), std::ios::app) << screen << " ";
  game.Kill();
}

PlayOptions Seeded(PlayOptions options) {
  options.realEvents = true;
  if (const char* const seed = std::getenv("MANOR_MONTH_SEED")) options.seed = std::atoi(seed);
  return options;
}

void WatchEveryAd() {
  StandIns::AnswerAlways("Ads.Load", "ready");
  StandIns::AnswerAlways("Ads.Show", "earn");
}

void ExpectRailsMet(const std::string& met) {
  for (const PopupButton* const button : Scenes::FindAll<PopupButton>(true)) {
    if (button->Object().GetAbove<ButtonRail>())
      EXPECT_THAT(met, testing::HasSubstr(button->Popup())) << button->Object().Name() << ": is it in kCallers?";
  }
}

void EndTheMonth(Regular& player) {
  EXPECT_GT(player.Level(), LastLevel());
  EXPECT_TRUE(QuestTaskController::Instance->IsStoryOver());
  player.BuyCoins();
}

// Returns the reports and deletes their files. Otherwise the journal would get too long, and drop the oldest reports.
std::string TakeReports(const std::filesystem::path& phone) {
  const std::filesystem::path journal = phone / LocalTelemetry::kJournal;
  const std::filesystem::path earlier = Concat(journal.string(), ".old");
  const std::string reports = Read(earlier) + Read(journal);
  std::filesystem::remove(earlier);
  std::filesystem::remove(journal);
  return reports;
}

// Each won level must be reported once. The first levels may come a second time, because they are also the daily extra
// levels. At least ten events must report that they have begun.
void ExpectEachReportOnce(const std::string& reports) {
  std::set<std::string> told;
  std::set<int> extraLevels;
  std::set<std::string> begun;
  if (const char* const folder = std::getenv("MANOR_MONTH")) {
    std::ofstream(std::filesystem::path(folder) / "reports.jsonl", std::ios::app) << reports;
  }
  std::istringstream lines(reports);
  for (std::string line; std::getline(lines, line);) {
    const Json::Node report = Json::Parse(line);
    const Json::Node& details = report["parameters"];
    const std::string name = report.Text("name", "");
    if (name == "Completed" || name == "FirstAttempLevelA" || name == "LevelWinA" || name.starts_with("LevelWin_")) {
      const std::string result = Concat(name, " ", details.Text("stage", ""), details.Text("Levelno", ""));
      const bool isExtra = !told.insert(result).second;
      if (isExtra && name == "LevelWinA")
        EXPECT_TRUE(extraLevels.insert(std::stoi(details.Text("Levelno", "0"))).second) << result;
    }
    if (details.Has("Event_Start")) begun.insert(name);
  }
  EXPECT_TRUE(extraLevels.empty() || *extraLevels.rbegin() == int(extraLevels.size())) << "a win told twice";
  EXPECT_GE(begun.size(), 10u);
}

TEST(Month, WhoNeverPaysForProgressSeesTheLastRevealAndTakesAllToASecondDevice) {
  const SharedCloud cloud;
  DataFolder phone;
  DataFolder tablet;
  if (std::getenv("MANOR_MONTH_ADS")) phone.Prepare(GameSteps::PrepareStore).With(GameSteps::kAdsKey, 1);
  const auto deviceOf = [&](int day) {
    PlayOptions device = Seeded(cloud.On("phone", IsOnTablet(day) ? tablet : phone));
    if (IsOnTablet(day)) (device.device = Device::Tablet()).id = "tablet";
    return device;
  };
  std::string reports;
  int first = 1;
  for (const int last : LastDaysOfRuns()) {
    if (ChangesDevice(first)) Play(deviceOf(first - 1), [&](Game& game) { LookInTheMorning(game, cloud, first); });
    const PlayOptions device = deviceOf(first);
    Play(device, [&](Game& game) {
      game.SetUtc(TimeOf(first, kSittingHours[0]));
      WatchEveryAd();
      if (first > 1) TakeUp(game, cloud, first);
      Regular player(game);
      game.Step();
      for (int day = first; day <= last; ++day) LiveDay(game, player, day);
      if (last == kDays) EndTheMonth(player);
      Leave(game, player, cloud);
    });
    if (HasFailure()) return;
    reports += TakeReports((IsOnTablet(first) ? tablet : phone).Path());
    first = last + 1;
  }
  ExpectEachReportOnce(reports);
  for (const char* const screen : kScreensToMeet) EXPECT_THAT(Read(cloud.File("met.txt")), testing::HasSubstr(screen));

  Play(HasTablet() ? deviceOf(kDays + 1) : cloud.On("new tablet", DataFolder()), [&](Game& game) {
    game.SetUtc(TimeOf(kDays, kSittingHours[2] + 2));
    GoOnFromOther(game, cloud);
    ExpectRailsMet(Read(cloud.File("met.txt")));
    Regular player(game);
    Sit(player, LastLevel(), kTriesInASitting);
    if (!HasTablet()) player.DownloadEpisodes();
    player.diary.CloseDay(kDays + 1);
  });
}

}  // namespace
