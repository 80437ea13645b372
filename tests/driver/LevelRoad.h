#pragma once

#include <map>

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/ports/AdsPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "tools/driver/Game.h"

enum class Match3BoosterType;

// Ways along a level's road, and doubles of the areas beside it. A double provides its port while it lives.
namespace LevelRoad {

// Of the second provider. Every ad is shown and pays at once.
struct Ads final : Tracked, AdsPort {
  Ads() { StandIn(this); }
  bool Exists(AdProvider provider) const override { return provider == AdProvider::IronSource; }
  bool IsIronSourceCountry() const override { return true; }
  void WatchAdToGetReward(AdProvider provider, Ref<IAdRewardProvider> receiver, WatchAdTypes kind,
                          Callback<bool> shown) override;
};

struct Shop final : Tracked, ShopPort {
  Shop() { StandIn(this); }
  bool IsStoreReady() const override { return true; }
  bool OpenShop() override { return ++opened; }

  int opened = 0;
};

struct Unlocks final : Tracked, UnlockPort {
  Unlocks() { StandIn(this); }
  int GetRemainingTime(UnlimitedTypeEnum type) override { return seconds[type]; }
  bool IsBoosterUnlocked(Match3BoosterType booster) const override { return booster != locked; }

  std::map<UnlimitedTypeEnum, int> seconds;
  Match3BoosterType locked{};
};

// To the main scene, past the question about notifications that later levels bring.
void GoHome(Game& game);
// From the main scene to the open enter popup.
void OpenDoor(Game& game);
// Until the board of the level that is being loaded takes input.
void UntilPlaying(Game& game);
// Meets all goals but one, of which so many pieces are left.
void LeaveOneGoal(int left);
// Both end the running level without playing it, and wait for its popup.
void Win(Game& game, int collectedCoins = 0);
void RunOutOfMoves(Game& game);

}  // namespace LevelRoad
