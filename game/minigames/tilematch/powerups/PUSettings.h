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

// Describes a power-up and its price, and knows how many pieces the player has. All devices of the player share that
// number. The texts are text keys with "@", such as "@Undo".
class PUSettings : public Component {
 public:
  static void Describe(Description<PUSettings>& description);

  void InitialiseSave();
  // Returns how many pieces can be used now. During the tutorial, these are the lent ones.
  int Amount() const { return lent.value_or(Stock()); }
  void SetAmount(int amount);
  void Add(int amount) { SetAmount(Stock() + amount); }
  void UseOne();
  // For the tutorial: lets the player use `amount` lent pieces instead of their own. An empty value ends this.
  void Lend(std::optional<int> amount) { lent = amount; }
  // Takes over the pieces from the tile-match game's save file, where earlier versions of the game kept them.
  void TakeOverStock();
  std::string SaveName() const { return "powerUp_" + EnumName(type); }

  PUType type = PUType::Undo;
  SpritePtr icon;
  TemplatePtr behaviorTemplate;
  int defaultAmount = 0;
  std::string title;
  std::string description;
  // The first level that shows the power-up's button. Levels count from 0.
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
