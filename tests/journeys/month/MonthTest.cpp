#include <gmock/gmock.h>

#include <fstream>

#include "engine/time/Clock.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/social/teams/TeamManager.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/journeys/month/Regular.h"
#include "tools/driver/SignIn.h"

namespace {

constexpr int kDays = 30;
constexpr int kLastLevel = 100;
constexpr int kSittingHours[] = {8, 13, 20};
constexpr int kTriesInASitting = 6;
constexpr int kTeamDay = 8;
constexpr int kOfflineDay = 12;
constexpr int kTileDays[] = {5, 18};

DateTime TimeOf(int day, int hour) { return DateTime(2026, 3, 4, 0, 0, 0).AddDays(day).AddHours(hour); }

// Ten levels on the first day, and then so many that a few days are left over.
int LevelsWantedBy(int day, int sitting) {
  constexpr int kFirstDay = 10;
  constexpr double kDaily = 3.6;
  const double share = (sitting + 1.0) / std::size(kSittingHours);
  return int(day == 1 ? kFirstDay * share : kFirstDay + kDaily * (day - 2 + share));
}

void Sit(Regular& player, int wanted) {
  player.Settle();
  player.AnswerCalls();
  for (int tries = 0; tries < kTriesInASitting && player.Level() <= wanted && player.PlayLevel(); ++tries) {
    player.SpendStars();
  }
  player.SpendStars();
  player.AnswerCalls();
}

void LiveDay(Game& game, Regular& player, int day) {
  SCOPED_TRACE(Concat("day ", day));
  game.SetOnline(day != kOfflineDay);
  for (int sitting = 0; sitting < std::ssize(kSittingHours); ++sitting) {
    const double away = (TimeOf(day, kSittingHours[sitting]) - Clock::Utc()).TotalSeconds();
    if (away > 0) game.Background(away);
    Sit(player, LevelsWantedBy(day, sitting));
  }
  if (day == kTeamDay) {
    SignIn::As(game);
    player.Settle();
    player.JoinTeam();
  }
  if (std::ranges::count(kTileDays, day) > 0) player.PlayTileGames();
  player.diary.CloseDay(day);
}

// All that he would miss on another device.
std::string Belongings(Game& game) {
  std::string has;
  for (const char* const key : {DBKeys::Level, DBKeys::CoinStorage, DBKeys::StarStorage, DBKeys::MalletBoosterStorage,
                                DBKeys::MultiColorBoosterStorage, DBKeys::StoryEpisodeNo, DBKeys::TileMatchLevel}) {
    has += Concat(key, " ", game.Prefs().GetInt(key), "\n");
  }
  return Concat(has, "team ", TeamManager::IsJoinedTheTeam(), " story ", QuestTaskController::Instance->IsStoryOver());
}

TEST(Month, ANewPlayerWhoNeverPaysSeesTheLastRevealAndTakesAllToASecondDevice) {
  const SharedCloud cloud;
  const DataFolder phone;
  // The phone ends the game on some nights. The last stretch is long, so that what grows shows.
  for (const auto& [first, last] : {std::pair(1, 2), {3, 6}, {7, 9}, {10, kDays}}) {
    Play(cloud.On("phone", phone), [&](Game& game) {
      game.SetUtc(TimeOf(first, kSittingHours[0]));
      Regular player(game);
      game.Step();
      for (int day = first; day <= last; ++day) LiveDay(game, player, day);
      if (last == kDays) {
        EXPECT_GT(player.Level(), kLastLevel);
        EXPECT_TRUE(QuestTaskController::Instance->IsStoryOver());
        player.BuyCoins();
        std::ofstream(cloud.File("had.txt")) << Belongings(game);
      }
      game.SetInBackground(true);
      game.Advance(1);
      game.Kill();
    });
    if (std::getenv("MANOR_MONTH") ? false : HasFailure()) return;
  }

  Play(cloud.On("tablet", DataFolder()), [&](Game& game) {
    game.SetUtc(TimeOf(kDays, 22));
    game.UntilPopup("LanguageSelectPopup", 40);
    game.Tap("LanguageSelectPopup/close");
    SignIn::As(game);
    Regular player(game);
    game.Advance(3);
    std::ifstream had(cloud.File("had.txt"));
    EXPECT_EQ(Belongings(game), std::string(std::istreambuf_iterator<char>(had), {}));
    Sit(player, player.Level());
    player.diary.CloseDay(kDays + 1);
  });
}

}  // namespace
