#include "tests/game/services/accounts/histories/OwnedDevice.h"

#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <stdexcept>

#include "engine/cloud/FakeCloud.h"
#include "engine/device/StandIns.h"
#include "engine/device/StoreButton.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/Installation.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/liveops/passes/SeasonPassData.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/ports/AccountPort.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/game/services/accounts/histories/BadLine.h"

namespace {

constexpr double kFrame = 0.1;
constexpr int kFramesOfASave = 30;
constexpr int kLevel = 12;
constexpr int kHoursOfLives = 4;
constexpr char kPass[] = "pass.cafe";
constexpr char kUndo[] = "UNDO";

const Goods kBeginning = {.coins = 9000, .stars = 100, .crackers = 50, .savings = 100, .undos = 30};

// Includes the failures that the test had when it started this process.
int CountFailures() { return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count(); }

int CountPasses() {
  const Json::Node paid = Json::Parse(SPrefs::GetString(Payouts::Key));
  return int(std::ranges::count_if(paid, [](const Json::Node& note) {
    return note["gift"].Text().starts_with("Store") && note["by"].Text() == Installation::Name();
  }));
}

int CountUntoldCoins() {
  const Payouts::Items items = Payouts::GetUntold().items;
  const auto coins = std::ranges::find(items, RewardableItemEnum::Coin, &ItemAmountPair::itemType);
  return coins == items.end() ? 0 : coins->amount;
}

// Triggers a save, as every change of a balance does, but changes nothing.
void AskForSave() {
  const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
  DataStoreManager::ScoreTypeAmountChange.Raise({ScoreTypeEnum::Coin, coins, coins});
}

void Add(const Goods& goods) {
  using enum ScoreTypeEnum;
  if (goods.coins != 0) DataStoreManager::SetAmount(Coin, goods.coins);
  if (goods.stars != 0) DataStoreManager::SetAmount(Star, goods.stars);
  if (goods.crackers != 0) DataStoreManager::SetAmount(Match3BoosterType::DoublePropellers, goods.crackers);
  if (goods.savings != 0)
    SPrefs::SetInt(DBKeys::PiggyBankAmount, SPrefs::GetInt(DBKeys::PiggyBankAmount) + goods.savings);
  if (goods.undos != 0) SPrefs::SetInt(kUndo, SPrefs::GetInt(kUndo) + goods.undos);
  if (goods.minutesOfLives != 0) DataStoreManager::SetAmount(UnlimitedTypeEnum::Life, goods.minutesOfLives);
  if (goods.keys != 0)
    SPrefs::SetInt(DBKeys::SeasonPassCollectedKeysCount,
                   SPrefs::GetInt(DBKeys::SeasonPassCollectedKeysCount) + goods.keys);
}

void SignIn() {
  MyLoginManager::SetIsLoggedInWithGoolge(1);
  SPrefs::SetString(DBKeys::Login_UserID, DataSaveWithoutLogin::UserID());
}

}  // namespace

// The part of the device that runs in its own process.
class OwnedDevice::Process {
 public:
  Process(Options options, int line) : options(std::move(options)), line(line) {}

  // Each game runs in a further process. If a step kills it, this loop starts the next one.
  int Run() {
    const int failuresBefore = CountFailures();
    for (Order order{}; recv(line, &order, sizeof order, MSG_PEEK) == sizeof order;) {
      Play({.data = options.data,
            .device = {.id = Concat("device ", options.number)},
            .open = "PopupStage",
            .adjust =
                [this](::Setup& setup) {
                  setup.startUtc = options.start;
                  setup.cloud.documents = way = std::make_shared<BadLine>(options.documents);
                }},
           [this](Game& game) { Obey(game); });
      // Without this mark, the game wasn't killed by a step. Either the test has ended, or something has failed.
      if (!std::filesystem::remove(mark)) break;
      Answer({});
    }
    return CountFailures() > failuresBefore;
  }

 private:
  void Answer(const Shown& shown) const {
    if (write(line, &shown, sizeof shown) != sizeof shown) throw std::runtime_error("the test has gone");
  }

  void Obey(Game& game) {
    StandIns::AnswerAlways("Purchases.Buy", "buy");
    game.Until("the records are there", [&] {
      return UnlimitedTypeManager::Instance && UnlimitedTypeManager::Instance->IsReady() &&
             game.Get<MyQuestManager>()->IsReady();
    });
    for (Order order{}; recv(line, &order, sizeof order, 0) == sizeof order;) {
      bool hasTaken = false;
      if (order.kind == Kind::Begin) Begin(game, order);
      if (order.kind == Kind::Step) hasTaken = Do(game, order.step);
      if (order.kind == Kind::Rest) Rest(game);
      Shown shown = WhatIsShown();
      shown.hasTaken = hasTaken;
      Answer(shown);
    }
  }

  static Shown WhatIsShown() {
    const int lives = UnlimitedTypeManager::Instance->GetRemainingTime(UnlimitedTypeEnum::Life);
    return {.goods = {.coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin),
                      .stars = DataStoreManager::GetAmount(ScoreTypeEnum::Star),
                      .crackers = DataStoreManager::GetAmount(Match3BoosterType::DoublePropellers),
                      .savings = SPrefs::GetInt(DBKeys::PiggyBankAmount),
                      .undos = SPrefs::GetInt(kUndo),
                      .keys = SPrefs::GetInt(DBKeys::SeasonPassCollectedKeysCount)},
            .now = Clock::Utc().Unix(),
            .endOfLives = Clock::Utc().Unix() + lives,
            .untoldCoins = CountUntoldCoins(),
            .passesPaid = CountPasses()};
  }

  void Calm(Game& game) const {
    way->TroubleNext(BadLine::Trouble::None);
    way->Deliver();
    game.Cloud().SetDelay(0);
    game.SetOnline(true);
  }

  void Pass(Game& game, int frames) const {
    for (int frame = 0; frame < frames; ++frame) game.LongFrame(kFrame);
  }

  void Begin(Game& game, const Order& order) {
    Calm(game);
    Pass(game, kFramesOfASave);
    game.SetUtc(DateTime::FromUnix(order.now));
    MyDB::ResetDatabase();
    MyDB::SETDATA(DBKeys::Level, kLevel);
    SPrefs::SetString(DBKeys::SeasonPassActiveID, SeasonPassData::Of(SeasonPassType::Cafe)->TypeIDAt(options.start));
    UnlimitedTypeManager::Instance->End(UnlimitedTypeEnum::Life);
    DataSaveWithoutLogin::ChangeUserID(Concat(order.player));
    SignIn();
    Add({.coins = -DataStoreManager::GetAmount(ScoreTypeEnum::Coin)});
    if (!order.isFirst) return;
    Add(kBeginning);
    Add({.minutesOfLives = kHoursOfLives * 60});
  }

  void Rest(Game& game) const {
    Calm(game);
    ComeHome();
    Pass(game, kFramesOfASave);
  }

  void ComeHome() const {
    if (!MyLoginManager::IsLoggedIn()) SignIn();
    FirebaseDataSync::CatchUp().Then(Forever(), [](bool) { AskForSave(); });
  }

  bool Do(Game& game, const Step& step) {
    bool hasTaken = false;
    way->Deliver();
    switch (step.act) {
      case Act::Deal: Add(ChangeBy(step.which)); break;
      case Act::DealAndSave:
        Add(ChangeBy(step.which));
        AccountPort::Get().WriteAllLocalDataToServer();
        break;
      case Act::TakeGift: hasTaken = TakeGift(step.which); break;
      case Act::BuyPass: BuyPass(); break;
      case Act::SaveProgress: AccountPort::Get().SyncDatabase({}); break;
      case Act::SignOut: MyLoginManager::Instance->Sign_OutFromGoogle({}); break;
      case Act::ComeHome: ComeHome(); break;
      case Act::Wake: game.Background(120); break;
      case Act::Wait: break;
      case Act::LoseNetwork: game.SetOnline(false); break;
      case Act::FindNetwork: game.SetOnline(true); break;
      case Act::SlowDown: game.Cloud().SetDelay(1); break;
      case Act::SpeedUp: game.Cloud().SetDelay(0); break;
      case Act::NeverArrives: way->TroubleNext(BadLine::Trouble::NeverArrives); break;
      case Act::AnswerIsLost: way->TroubleNext(BadLine::Trouble::AnswerIsLost); break;
      case Act::ArrivesLater: way->TroubleNext(BadLine::Trouble::ArrivesLater); break;
      case Act::ArrivesTwice: way->TroubleNext(BadLine::Trouble::ArrivesTwice); break;
      case Act::Kill:
        // The changes of a frame are stored when it ends. So at least one frame must end before the kill.
        Pass(game, std::max(step.frames, 1));
        std::ofstream(mark) << options.number;
        game.Kill();
    }
    Pass(game, step.frames);
    return hasTaken;
  }

  static bool TakeGift(int gift) {
    const std::string name = Concat("Gift", gift);
    if (Payouts::IsPaid(name)) return false;
    Payouts::NoteClaimed(name, Payouts::Round::ForGood(), {{RewardableItemEnum::Coin, kCoinsOfGift}});
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, kCoinsOfGift);
    return true;
  }

  // Presses the button that sells the pass. It ignores further presses until the purchase is over.
  void BuyPass() {
    if (!till) {
      till = &GameObject::Create("till").Add<StoreButton>();
      till->SetProduct(kPass);
      till->OnPurchased.Add(till, [](const Purchase& purchase) { PurchaseDesk::Deliver(purchase); });
    }
    till->Buy();
  }

  const Options options;
  const int line;
  const TempFolder folder;
  const std::filesystem::path mark = folder.Path() / "killed";
  std::shared_ptr<BadLine> way;
  Ref<StoreButton> till;
};

OwnedDevice::OwnedDevice(Options options) : data(options.data) {
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_SEQPACKET, 0, ends) != 0) throw std::runtime_error("no line to a further device");
  line = ends[0];
  process = std::make_unique<ChildProcess>([=] {
    close(ends[0]);
    return Process(options, ends[1]).Run();
  });
  close(ends[1]);
}

bool OwnedDevice::End() {
  // Closing isn't enough, because the process of the next device has inherited this end of the connection.
  shutdown(line, SHUT_RDWR);
  close(line);
  return process->Wait() == 0;
}

Shown OwnedDevice::BeginFor(int player, bool isFirst, DateTime now) {
  return Send({.kind = Kind::Begin, .player = player, .isFirst = isFirst, .now = now.Unix()});
}

Shown OwnedDevice::Do(const Step& step) { return Send({.kind = Kind::Step, .step = step}); }

Shown OwnedDevice::ComeToRest() { return Send({.kind = Kind::Rest}); }

Shown OwnedDevice::Send(const Order& order) {
  Shown shown;
  if (write(line, &order, sizeof order) != sizeof order || read(line, &shown, sizeof shown) != sizeof shown)
    throw std::runtime_error("a device has ended in the middle of a history");
  return shown;
}
