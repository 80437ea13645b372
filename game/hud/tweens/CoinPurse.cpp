/*
 * Shows a payment as coins that fly to a counter. Receive first shows the balance without the
 * payment, Fly launches the coins one by one, and Land raises the number as they arrive. The
 * wallet is only read here, not changed.
 */
#include "game/hud/tweens/CoinPurse.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/wallet/DataStoreManager.h"

REGISTER(CoinPurse);

namespace {

constexpr int kFewestCoins = 4;
constexpr int kMaxCoins = 8;
constexpr int kCoinsInOne = 5;
constexpr double kBetweenCoins = 0.05;
constexpr float kArcSeconds = 0.7f;
constexpr float kArcHeight = 1.5f;
constexpr float kHop = 1.15f;
constexpr float kHopSeconds = 0.1f;

}  // namespace

void CoinPurse::Describe(Description<CoinPurse>& type) {
  type.Field("icon", &CoinPurse::icon).Field("amount", &CoinPurse::amount).Field("coin", &CoinPurse::coin);
}

void CoinPurse::Receive(int coins, Vec3 from) {
  Object().SetActive(true);
  amount->SetPlain(FormatLocal("{0:n0}", DataStoreManager::GetAmount(ScoreTypeEnum::Coin) - coins));
  Run(Fly(coins, from));
}

Routine CoinPurse::Fly(int coins, Vec3 from) {
  const int balance = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
  // One flying coin stands for five, within limits: 12 coins give 4, 30 give 6 and 100 give 8.
  const int flying = std::clamp(coins / kCoinsInOne, kFewestCoins, kMaxCoins);
  for (int i = 1; i <= flying; ++i) {
    GameObject& flown = coin->Spawn(&Object());
    flown.SetPosition(from);
    // Multiplying before dividing makes the last coin show the exact balance. For a payment of 10
    // and a balance of 110, four coins show 102, 105, 107 and 110.
    Tween::Jump(flown, icon->Position(), kArcHeight, 1, kArcSeconds)
        .SetEase(Ease::InQuad)
        .SetUnscaled()
        .OnComplete(this, [this, &flown, now = balance - coins + coins * i / flying] { Land(flown, now); });
    co_await UnscaledSeconds(kBetweenCoins);
  }
}

void CoinPurse::Land(GameObject& flown, int balance) {
  flown.Destroy();
  Audio::Play("reward/coin", {.minGap = Audio::kUsualGap});
  amount->SetPlain(FormatLocal("{0:n0}", balance));
  // Coins are launched 0.05 seconds apart but a hop takes 0.2, so the old hop is stopped and the
  // new one starts from scale 1.
  Tween::KillAll(icon);
  icon->SetLocalScale(1);
  Tween::Sequence(icon)
      .Append(Tween::Scale(icon, kHop, kHopSeconds))
      .Append(Tween::Scale(icon, 1, kHopSeconds))
      .SetUnscaled();
}
