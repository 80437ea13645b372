#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/core/items/PUType.h"
#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/shared/RewardClaimEffectTileMatch_Controller.h"
#include "game/ports/IAdRewardProvider.h"

class GameObject;
class StoreButton;
class Text;

namespace tilematch {

// An offer on the store page. It contains `powerUpsAmount` pieces of each power-up in `powerUps`.
class StoreItem : public Component {
 public:
  static void Describe(Description<StoreItem>& type);

 protected:
  void GrantPowerUps(bool isUpdate) const;
  void CloseStoreWithReward(Callback<> onArrived = {}) const;

 private:
  std::vector<PUType> powerUps;
  int powerUpsAmount = 0;
  // The rewards that the claim screen shows for this offer.
  std::vector<TileMatchReward> tileMatchRewards;
};

class ItemShop_VideoCoin final : public StoreItem, public IAdRewardProvider {
 public:
  static void Describe(Description<ItemShop_VideoCoin>& type);

  void TouchBuy();
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override { CompleteMethod(true); }
  void CompleteMethod(bool completed);

 private:
  // True if the player has watched the ad to the end, but it still covers the game. The power-ups have been given
  // already.
  bool isEarned = false;
};

class ItemShopIAP final : public StoreItem {
 public:
  static void Describe(Description<ItemShopIAP>& type);

  void OnStart() override;
  void SucessFullyPurchase();
  void SpawnCurrencyCloud(GameObject& spawnRectTransform, CurrencyType currencyType, int amount,
                          SimpleCallback completeCallback = {});

 private:
  int coinsAmount = 0;
  Ref<Text> coinsText;
  Ref<StoreButton> buy;
};

}  // namespace tilematch
