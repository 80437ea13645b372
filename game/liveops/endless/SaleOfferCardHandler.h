#pragma once

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/eventdata/EventTables.h"

class Image;
class SaleOfferCardButton;
class Template;
class TreasurePanelController;

enum class SaleOfferCardStatus { Unlocked, Locked };

// One card of a chain. If it is for sale or has more than three rewards, it shows a gift bag instead of the rewards.
class SaleOfferCardHandler final : public Component {
 public:
  static constexpr size_t rewardLimitBeforeShowingBag = 3;

  static void Describe(Description<SaleOfferCardHandler>& type);

  void SetUpOffer(const SaleOfferDataByIndexClass& offer, TreasurePanelController& owner, SaleOfferCardStatus status,
                  const SpritePtr& face);
  void OfferButtonClick();
  void SeeAllGiftItem();
  void AllowPurchase(bool allowed);
  // Pays the rewards, and lets them fly away from their pictures on this card. If the card doesn't show exactly these
  // rewards, returns false and pays nothing.
  bool FlyRewards(const std::vector<ItemAmountPair>& rewards);

  Tween PlayTickMarkAnim();
  Tween PlayUnlockOfferAnim();
  // Moves the card to the next slot, which is at `position`, and fades to that slot's background `face`.
  void OfferConsumed(Vec2 position, const SpritePtr& face);
  // Shrinks the card, and then destroys it.
  void PlayCardShrinkAnimation();
  Tween PlayCardSpawnAnimation(float delay);

  SaleOfferCardStatus myCardStatus = SaleOfferCardStatus::Locked;
  SaleOfferCardType myCardType = SaleOfferCardType::free;
  std::vector<ItemAmountPair> cardReward;

 private:
  void ShowItems();

  Ref<TreasurePanelController> chain;
  std::vector<Ref<GameObject>> myItems;
  Tween growing;

  Ref<Image> myMainImage;
  Ref<Image> myFadeOutImage;
  Ref<GameObject> myItemsHolder;
  Ref<GameObject> giftBag;
  Ref<GameObject> discountOfferSeal;
  Ref<SaleOfferCardButton> myOfferBtn;
  std::shared_ptr<const Template> saleOfferItemTemplate;
  std::shared_ptr<const Template> plusIconTemplate;
};
