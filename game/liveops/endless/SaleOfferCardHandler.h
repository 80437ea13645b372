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

// A card of a chain. What is for sale, or more than three rewards, lies in a gift bag.
class SaleOfferCardHandler final : public Component {
 public:
  static constexpr size_t rewardLimitBeforeShowingBag = 3;

  static void Describe(Description<SaleOfferCardHandler>& type);

  void SetUpOffer(const SaleOfferDataByIndexClass& offer, TreasurePanelController& owner, SaleOfferCardStatus status,
                  const SpritePtr& face);
  void OfferButtonClick();
  void SeeAllGiftItem();
  void AllowPurchase(bool allowed);
  // Grants them from their pictures; false, and nothing is granted, where it does not show just these.
  bool FlyRewards(const std::vector<ItemAmountPair>& rewards);

  Tween PlayTickMarkAnim();
  Tween PlayUnlockOfferAnim();
  // Moves to the next slot, and fades to that slot's face.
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
