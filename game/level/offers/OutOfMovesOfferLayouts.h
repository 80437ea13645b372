#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;
struct CandyLevelOutOfMovesOffersInfo;

class OutOfMovesOfferMovesItem final : public Component {
 public:
  static void Describe(Description<OutOfMovesOfferMovesItem>& type);

  void SetAmount(int amount);

 private:
  Ref<Text> amountText;
};

// One kind of power-up in an offer. The amount is shown only if there is more than one.
class OutOfMovesOfferBoosterItem final : public Component {
 public:
  static void Describe(Description<OutOfMovesOfferBoosterItem>& type);

  void SetBomb(int amount) { Show(bombIcon, amount); }
  void SetRocket(int amount) { Show(RocketIcon, amount); }
  void SetMultiColorBooster(int amount) { Show(MultiColorBoosterIcon, amount); }
  void SetPropeller(int amount) { Show(PropellerIcon, amount); }

 private:
  void Show(const SpritePtr& picture, int amount);

  Ref<Text> amountText;
  Ref<Image> icon;
  SpritePtr bombIcon;
  SpritePtr RocketIcon;
  SpritePtr MultiColorBoosterIcon;
  SpritePtr PropellerIcon;
};

// Shows the moves of an offer, with a slot for each kind of power-up that comes with them.
class OutOfMovesOfferLayout final : public Component {
 public:
  static void Describe(Description<OutOfMovesOfferLayout>& type);

  void SetOffer(const CandyLevelOutOfMovesOffersInfo& offer);

 private:
  Ref<OutOfMovesOfferMovesItem> movesItem;
  std::vector<Ref<OutOfMovesOfferBoosterItem>> boosterItems;
};

// Shows the layout that has a slot for each kind of power-up in the offer. There is no layout for an offer with all
// four kinds.
class OutOfMovesOfferLayoutsController final : public Component {
 public:
  static void Describe(Description<OutOfMovesOfferLayoutsController>& type);

  void SetOffer(const CandyLevelOutOfMovesOffersInfo& offer);

 private:
  Ref<OutOfMovesOfferLayout> noBoosterLayout;
  Ref<OutOfMovesOfferLayout> oneBoosterLayout;
  Ref<OutOfMovesOfferLayout> twoBoosterLayout;
  Ref<OutOfMovesOfferLayout> threeBoosterLayout;
};
