#pragma once

#include <map>

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/ports/AdsPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "tools/driver/Game.h"

enum class Match3BoosterType;

// Steps from the main screen into a level and to its end. The structs stand in for other parts of the game, such as ads
// and the shop, while they exist.
namespace LevelRoad {

// Only the second ad provider has ads. Each one is shown, and pays at once.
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

// Goes to the main screen. If the game asks there whether it may send notifications, closes the question.
void GoHome(Game& game);
// Opens the popup from which the player enters a level. Call this on the main screen.
void OpenDoor(Game& game);
// Waits until a level has loaded and its board takes input.
void UntilPlaying(Game& game);
// Completes all goals except one, which still needs `left` pieces.
void LeaveOneGoal(int left);
// These two end the running level without playing it, and wait for the popup that follows.
void Win(Game& game, int collectedCoins = 0);
void RunOutOfMoves(Game& game);

}  // namespace LevelRoad
