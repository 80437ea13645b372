#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "game/core/items/PUType.h"
#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/tween/Ease.h"

namespace tilematch {

// What one power-up is and costs, and the player's stock of it, which all his devices share. Texts are terms.
class PUSettings : public Component {
 public:
  static void Describe(Description<PUSettings>& description);

  void InitialiseSave();
  // What can be used now.
  int Amount() const { return lent.value_or(Stock()); }
  void SetAmount(int amount);
  void Add(int amount) { SetAmount(Stock() + amount); }
  void UseOne();
  // The lesson shows it with some that are not the player's; none gives him back his own.
  void Lend(std::optional<int> amount) { lent = amount; }
  // From the file in which earlier games have kept it.
  void TakeOverStock();
  std::string SaveName() const { return "powerUp_" + EnumName(type); }

  PUType type = PUType::Undo;
  SpritePtr icon;
  TemplatePtr behaviorTemplate;
  int defaultAmount = 0;
  std::string title;
  std::string description;
  // The first level, from 0, on which its button shows.
  int requiredLevel = 0;
  bool visualiseActiveState = false;
  Color backgroundColor;
  CurrencyType currencyType = CurrencyType::Coins;
  int price = 0;
  int purchaseAmount = 1;
  std::string floatingMessage;

 private:
  int Stock() const;

  std::optional<int> lent;
};

class PUUndoSettings final : public PUSettings {
 public:
  static void Describe(Description<PUUndoSettings>& description);

  int revertElementsCount = 1;
};

class PUShuffleSettings final : public PUSettings {
 public:
  static void Describe(Description<PUShuffleSettings>& description);

  float scaleTime = 0.5f;
  float scaleMinDelay = 0.05f;
  float scaleMaxDelay = 0.4f;
  Ease::Type scaleEasingType = Ease::Type::BackOut;
};

class PUHintSettings final : public PUSettings {};
class PUExtraSlotSettings final : public PUSettings {};

struct PUDatabase {
  static void Describe(Description<PUDatabase>& type) { type.Field("powerUps", &PUDatabase::powerUps); }

  std::vector<Ref<PUSettings>> powerUps;
};

}  // namespace tilematch
