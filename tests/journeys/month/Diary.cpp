#include "tests/journeys/month/Diary.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>
#include <iostream>

#include "engine/json/Format.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "tools/driver/Game.h"

namespace {

using enum ScoreTypeEnum;

constexpr Match3BoosterType kBoosters[] = {Match3BoosterType::Mallet,           Match3BoosterType::CrossBooster,
                                           Match3BoosterType::BombBooster,      Match3BoosterType::MagicWand,
                                           Match3BoosterType::BombAndRocket,    Match3BoosterType::DoublePropellers,
                                           Match3BoosterType::MultiColorBooster};
constexpr UnlimitedTypeEnum kTimedItems[] = {UnlimitedTypeEnum::Life, UnlimitedTypeEnum::MultiColorBooster,
                                             UnlimitedTypeEnum::BombAndRocket, UnlimitedTypeEnum::Propeller};
constexpr double kSlackSeconds = 3;

int64_t ResidentMegabytes() {
  int64_t pages = 0;
  std::ifstream("/proc/self/statm") >> pages >> pages;
  return pages * sysconf(_SC_PAGESIZE) >> 20;
}

std::string Listed(const std::map<std::string, int>& sums) {
  int total = 0;
  std::vector<std::string> items;
  for (const auto& [place, sum] : sums) {
    total += sum;
    items.push_back(Concat(place, " ", sum));
  }
  return Concat(total, " (", Strings::Join(items, ", "), ")");
}

double SecondsTo(DateTime end) { return std::max(0.0, (end - Clock::Utc()).TotalSeconds()); }

}  // namespace

Diary::Diary(Game& game) : game(game) {
  if (const char* const wanted = std::getenv("MANOR_MONTH")) std::filesystem::create_directories(folder = wanted);
  GameSteps::PrepareStore();
  TakeOverWallet();
  // TakeOverWallet may have read 0 for the timed items, because the game is still starting. Forget these values.
  // Otherwise CheckWallet would expect them.
  ends.clear();
  GameDelegates::onCurrencyChange.Add(this, &Diary::Book);
  DataStoreManager::BoosterTypeAmountChange.Add(this, &Diary::BookBooster);
  DataStoreManager::UnlimitedTypeAmountChange.Add(this, &Diary::BookTime);
  Log::OnLine.Add(Forever(), [](LogKind kind, const std::string& line) { EXPECT_LT(kind, LogKind::Error) << line; });
}

void Diary::TakeOverWallet() {
  for (const ScoreTypeEnum kind : {Coin, Star}) balance[kind] = DataStoreManager::GetAmount(kind);
  for (const Match3BoosterType kind : kBoosters) stock[kind] = DataStoreManager::GetAmount(kind);
  for (const UnlimitedTypeEnum kind : kTimedItems)
    ends[kind] = Clock::Utc().AddSeconds(DataStoreManager::GetAmount(kind));
}

void Diary::Enter(const std::string& item, int change) {
  if (change == 0) return;
  const std::vector<std::string> popups = GameSteps::OpenPopups();
  const std::string source = popups.empty() ? place : popups.front();
  (change > 0 ? earned : spent)[item][source] += std::abs(change);
  Note(Concat(item, " ", change, " ", source));
}

void Diary::Book(ScoreTypeEnum kind, int change) {
  if (kind == Life) return;
  balance[kind] += change;
  EXPECT_GE(balance[kind], 0) << place << " took more than he had";
  if (kind == Coin) Enter("coins", change);
}

void Diary::BookBooster(const DataAmountChangeArgs<Match3BoosterType>& change) {
  EXPECT_EQ(stock[change.ItemType], change.PreviousAmount) << EnumName(change.ItemType) << " before " << place;
  EXPECT_GE(change.NewAmount, 0) << place << " took more than he had of " << EnumName(change.ItemType);
  stock[change.ItemType] = change.NewAmount;
  Enter(EnumName(change.ItemType), change.NewAmount - change.PreviousAmount);
}

void Diary::BookTime(const DataAmountChangeArgs<UnlimitedTypeEnum>& change) {
  ends[change.ItemType] = Clock::Utc().AddSeconds(change.NewAmount);
  Enter(Concat("minutes of ", EnumName(change.ItemType)), (change.NewAmount - change.PreviousAmount + 30) / 60);
}

void Diary::CheckWallet() {
  EXPECT_EQ(DataStoreManager::GetAmount(Coin), balance[Coin]) << "after " << place;
  EXPECT_EQ(DataStoreManager::GetAmount(Star), balance[Star]) << "after " << place;
  for (const auto& [kind, amount] : stock) {
    EXPECT_EQ(DataStoreManager::GetAmount(kind), amount) << EnumName(kind) << " after " << place;
  }
  for (const auto& [kind, end] : ends) {
    EXPECT_NEAR(DataStoreManager::GetAmount(kind), SecondsTo(end), kSlackSeconds)
        << EnumName(kind) << " after " << place;
  }
  TakeOverWallet();
  const auto isShown = [&] {
    // A window may just have opened over the counters.
    if (!game.Find("hud/coins")) return true;
    return game.Text("hud/coins") == FormatLocal("{0:n0}", balance[Coin]) &&
           game.Text("hud/stars") == Concat(balance[Star]);
  };
  // Rewards may still be flying to the counters.
  for (int second = 0; second < 4 && !isShown(); ++second) game.Advance(1);
  EXPECT_TRUE(isShown()) << "after " << place << " he has " << balance[Coin] << " and " << balance[Star]
                         << ", and sees " << game.Text("hud/coins") << " and " << game.Text("hud/stars");
}

void Diary::Note(const std::string& what) const {
  if (folder.empty()) return;
  std::ofstream(folder / "trail.txt", std::ios::app)
      << Clock::Utc().ToText("MM-dd HH:mm:ss") << " L" << game.Prefs().GetInt(DBKeys::Level) << " " << what << "\n";
}

std::string Diary::Line(int day) {
  std::vector<std::string> stock;
  for (const Match3BoosterType booster : kBoosters) stock.push_back(Concat(DataStoreManager::GetAmount(booster)));
  std::vector<std::string> counts;
  for (const auto& popups : greetings) counts.push_back(Concat(popups.size()));
  return Concat("day ", day, " | level ", game.Prefs().GetInt(DBKeys::Level), " episode ",
                game.Prefs().GetInt(DBKeys::StoryEpisodeNo), " won ", wins, " lost ", losses, " | coins ",
                balance.at(Coin), " +", Listed(earned["coins"]), " -", Listed(spent["coins"]), " | stars ",
                balance.at(Star), " | boosters ", Strings::Join(stock, "/"), " | greeted by ",
                Strings::Join(counts, ","), " | ", ResidentMegabytes(), " MB");
}

void Diary::WriteBooks(int day) {
  std::ofstream books(folder / "books.txt", std::ios::app);
  for (const auto& [place, sum] : earned["coins"]) books << day << " " << sum << " " << place << "\n";
  for (const auto& [place, sum] : spent["coins"]) books << day << " " << -sum << " " << place << "\n";
  books << day << " " << balance.at(Coin) << " = level " << game.Prefs().GetInt(DBKeys::Level) << "\n";
}

void Diary::CloseDay(int day) {
  if (!folder.empty()) {
    WriteBooks(day);
    std::cout << Line(day) << "\n" << std::flush;
    if (!std::getenv("MANOR_MONTH_BLIND")) game.SavePicture(folder / Concat(day < 10 ? "day-0" : "day-", day, ".png"));
  }
  wins = losses = 0;
  greetings.clear();
  earned.clear();
  spent.clear();
}
