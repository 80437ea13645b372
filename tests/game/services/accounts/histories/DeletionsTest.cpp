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
// How many coins a new game begins with.
constexpr int kCoins = 100;

enum class Doing { Look, Spend, SignIn, SignOut, Delete };
constexpr const char* kDoings[] = {"is opened", "spends coins", "signs in", "signs out", "deletes all"};

// The player uses one of the devices.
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

// Returns six random visits. In one of the first three, the player deletes all data.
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

// Begins a new game, as the game does when the player has read the notice of the deletion. Returns false if there is no
// notice.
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

// Plays the visits, and then lets all devices sync. Returns what is wrong, or an empty text if all devices have the
// same new game.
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
  // First an interrupted deletion is finished. Then the other devices learn of it, and begin a new game too.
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
        // The player may have spent some coins of the new game, but can't have more.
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

// The environment variable MANOR_HISTORIES=2000 plays two thousand random histories instead of three.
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
