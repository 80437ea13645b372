#pragma once

#include <deque>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/eventdata/EventTables.h"

class SaleOfferCardHandler;
class Template;

// Shows the cards of one chain in their slots. For each card that the player takes, the others move forward by one
// slot.
class TreasurePanelController final : public Component {
 public:
  static void Describe(Description<TreasurePanelController>& type);

  void Open();
  // Pays the rewards at once. The cards move on later, when the player has seen the rewards and earlier moves are over.
  void PayFrontCard(const std::vector<ItemAmountPair>& rewards, Callback<> shown);
  bool IsMoving() const { return totalAnimationPlaying > 0; }
  // True if the cards on the screen are not those of the stored counter. Always false while they move, and while a
  // video covers the game.
  bool IsOutOfDate() const;

  SidePanels panel{};
  bool isRewardCollecting = false;
  // Begins with the front card.
  std::deque<Ref<SaleOfferCardHandler>> treasureOfferCardHandlers;

 private:
  void Deal();
  SaleOfferCardHandler* CreateOfferCard(int slot);
  Routine MoveOn();
  Routine AfterCardAnimation();

  // The value of the chain's counter that the cards on the screen belong to.
  int currentOffer = 0;
  // How many times the cards still have to move on by one slot.
  int totalAnimationPlaying = 0;
  int openRewardScreens = 0;

  std::vector<Vec2> allInitialPosition;
  std::vector<SpritePtr> cardsSprite;
  std::shared_ptr<const Template> saleOfferCardTemplate;
};
