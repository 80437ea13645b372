#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "game/minigames/kit/currency/FloatingCloud.h"
#include "game/minigames/kit/save/GlobalSave.h"

namespace tilematch {

NAMED_ENUM(CurrencyType, Coins);

struct Currency {
  struct Save final : ISaveObject {
    static void Describe(Description<Save>& type) { type.Field("amount", &Save::amount); }

    // -1 until the default amount is set.
    int amount = -1;
  };

  static void Describe(Description<Currency>& type);
  int Amount() const { return save->amount; }
  std::string AmountFormatted() const;

  CurrencyType currencyType = CurrencyType::Coins;
  int defaultAmount = 0;
  SpritePtr icon;
  bool displayAlways = false;
  FloatingCloudSettings floatingCloud;
  // Raised when the amount has changed. The number is the difference, such as -100 if the player has spent 100. After
  // CurrenciesController::Set it is 0.
  Event<const Currency&, int> OnCurrencyChanged;
  std::shared_ptr<Save> save;
};

struct CurrenciesDatabase {
  static void Describe(Description<CurrenciesDatabase>& type) {
    type.Field("currencies", &CurrenciesDatabase::currencies);
  }

  std::vector<Currency> currencies;
};

struct CurrencyPrice {
  bool EnoughMoneyOnBalance() const;
  void SubstractFromBalance() const;
  std::string FormattedPrice() const;

  CurrencyType currencyType = CurrencyType::Coins;
  int price = 0;
};

namespace CurrenciesHelper {

// Returns a short text, such as "1.5K" for 1500.
std::string Format(double value);

}  // namespace CurrenciesHelper

}  // namespace tilematch
