#include <cstdlib>
#include <fstream>
#include <iterator>

#include "engine/device/System.h"
#include "engine/inject/Container.h"
#include "engine/time/Random.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

constexpr const char* kNames[] = {"phone", "tablet", "old phone"};
constexpr int kDevices = int(std::size(kNames));
// Of a new game.
constexpr int kCoins = 100;

enum class Doing { Look, Spend, SignIn, SignOut, Delete };
constexpr const char* kDoings[] = {"is opened", "spends coins", "signs in", "signs out", "deletes all"};

// He takes up one of his devices.
struct Visit {
  std::string ToText() const {
    return Concat("  the ", kNames[device], " ", kDoings[int(doing)], ", ", isKilled ? "is killed after " : "", frames,
                  " frames, then ", days, " days\n");
  }

  int device = 0;
  Doing doing = Doing::Look;
  int frames = 0;
  bool isKilled = false;
  int days = 0;
};

// Somewhere in it he deletes all.
std::vector<Visit> RandomVisits(uint64_t seed) {
  constexpr int kVisits = 6;
  Random chance(seed);
  const int deletion = chance.Next(0, kVisits / 2);
  std::vector<Visit> visits;
  for (int i = 0; i < kVisits; ++i) {
    visits.push_back({.device = chance.Next(0, kDevices),
                      .doing = i == deletion ? Doing::Delete : Doing(chance.Next(0, int(std::size(kDoings)))),
                      .frames = chance.Next(0, 18),
                      .isKilled = chance.NextChance(0.5f),
                      .days = chance.NextChance(0.3f) ? 25 : 0});
  }
  return visits;
}

void Pass(Game& game, int frames) {
  for (int frame = 0; frame < frames; ++frame) game.LongFrame(0.1);
}

void SignIn(Game& game) {
  System::SetDevelopmentBuild(true);
  MyLoginManager::Instance->IsCustomUniqueIdGiven = false;
  MyLoginManager::Instance->Sign_InWithGoogle({});
  game.Until("the flow has answered", [] { return !MyLoginManager::Instance->IsBusy(); }, 60);
}

// As the notice does once it is read. False when there is none.
bool ReadNotice() {
  if (!SaveTroubleNotice::IsPlayerDeleted()) return false;
  Container::Process().Get<DataDeletion>()->WipeAfterDeletion();
  return true;
}

void ComeHome(Game& game) {
  Container::Process().Get<DataDeletion>()->Resume();
  FirebaseDataSync::CatchUp();
  Pass(game, 5);
}

void Do(Game& game, const Visit& visit) {
  game.Step();
  if (visit.doing == Doing::Delete && !MyLoginManager::IsLoggedIn()) SignIn(game);
  if (visit.doing == Doing::Look) ComeHome(game);
  if (visit.doing == Doing::Spend) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -10);
  if (visit.doing == Doing::SignIn && !MyLoginManager::IsLoggedIn()) SignIn(game);
  if (visit.doing == Doing::SignOut) MyLoginManager::Instance->Sign_OutFromGoogle({});
  if (visit.doing == Doing::Delete && MyLoginManager::IsLoggedIn()) Container::Process().Get<DataDeletion>()->Start();
  Pass(game, visit.frames);
  if (visit.isKilled) game.Kill();
}

// What is wrong after it; empty when all of his devices have the one new game.
std::string Play(const std::vector<Visit>& visits) {
  const SharedCloud cloud;
  std::vector<PlayOptions> devices;
  for (const char* const name : kNames)
    devices.push_back(cloud.On(name, Player().Level(devices.empty() ? 12 : 2).Coins(3000), "PopupStage"));
  for (const PlayOptions& device : devices) {
    Play(device, [](Game& game) {
      game.Step();
      SignIn(game);
    });
  }
  for (const Visit& visit : visits) {
    Play(devices[size_t(visit.device)], [&](Game& game) { Do(game, visit); });
    for (PlayOptions& device : devices) device.after = visit.days * 86400.0;
  }
  // First a deletion that was cut off is finished; then the others hear of it, and begin anew.
  constexpr int kRounds = 3;
  for (int round = 1; round <= kRounds; ++round) {
    for (const PlayOptions& device : devices) {
      Play(device, [&](Game& game) {
        game.Step();
        ComeHome(game);
        if (ReadNotice() || DataDeletion::IsPending()) return Pass(game, 10);
        if (round < kRounds) return;
        if (!MyLoginManager::IsLoggedIn()) SignIn(game);
        Pass(game, 30);
        // He may have spent some of the new ones.
        const int coins = game.Prefs().GetInt("CoinsStorage");
        std::ofstream(cloud.File("ends"), std::ios::app)
            << Concat(game.Prefs().GetText("Login_UserID") == "1" ? "the old player, " : "", "level ",
                      game.Prefs().GetInt("Level"), coins > kCoins ? Concat(", ", coins, " coins") : "", ", ",
                      SharedCloud::CountProgress("1"), " old documents\n");
      });
    }
  }
  std::ifstream file(cloud.File("ends"));
  const std::string ends(std::istreambuf_iterator<char>(file), {});
  const std::string good = "level 1, 0 old documents\n";
  return ends == Concat(good, good, good) ? "" : ends;
}

// MANOR_HISTORIES=2000 plays so many.
TEST(Deletions, LeaveNothingOfTheOldGameOnAnyDevice) {
  const char* const wanted = std::getenv("MANOR_HISTORIES");
  const int count = wanted ? std::atoi(wanted) : 3;
  for (int seed = 1; seed <= count; ++seed) {
    const std::vector<Visit> visits = RandomVisits(uint64_t(seed));
    const std::string wrong = Play(visits);
    if (wrong.empty()) continue;
    std::string text;
    for (const Visit& visit : visits) text += visit.ToText();
    ADD_FAILURE() << "seed " << seed << ":\n" << text << "ends with\n" << wrong;
  }
}

}  // namespace
