#pragma once

#include <deque>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/eventdata/EventTables.h"

class SaleOfferCardHandler;
class Template;

// One chain's cards in their slots. They follow the stored counter, one move for each card that has been taken.
class TreasurePanelController final : public Component {
 public:
  static void Describe(Description<TreasurePanelController>& type);

  void Open();
  // Grants inside the call. The cards move on when the rewards have been shown and the chain rests.
  void PayFrontCard(const std::vector<ItemAmountPair>& rewards, Callback<> shown);
  bool IsMoving() const { return totalAnimationPlaying > 0; }
  // The panel rests, and its cards are not those of the stored counter.
  bool IsOutOfDate() const;

  SidePanels panel{};
  bool isRewardCollecting = false;
  // The front card first.
  std::deque<Ref<SaleOfferCardHandler>> treasureOfferCardHandlers;

 private:
  void Deal();
  SaleOfferCardHandler* CreateOfferCard(int slot);
  Routine MoveOn();
  Routine AfterCardAnimation();

  // The counter that the cards show.
  int currentOffer = 0;
  // The moves that are owed.
  int totalAnimationPlaying = 0;
  int openRewardScreens = 0;

  std::vector<Vec2> allInitialPosition;
  std::vector<SpritePtr> cardsSprite;
  std::shared_ptr<const Template> saleOfferCardTemplate;
};
