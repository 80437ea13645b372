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

// A power-up of an offer; its amount shows from two on.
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

// The moves of an offer, and a slot for each kind of its power-ups.
class OutOfMovesOfferLayout final : public Component {
 public:
  static void Describe(Description<OutOfMovesOfferLayout>& type);

  void SetOffer(const CandyLevelOutOfMovesOffersInfo& offer);

 private:
  Ref<OutOfMovesOfferMovesItem> movesItem;
  std::vector<Ref<OutOfMovesOfferBoosterItem>> boosterItems;
};

// Shows the layout with as many slots as the offer has kinds; there is none for all four.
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
