#pragma once

#include <map>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

namespace tilematch {

// The player's coins in the tile-match game. They are the coins of the main game's wallet: `Balance`, `HasAmount` and
// the counters read the wallet, and `Add` and `Substract` change it. `Get` and `Set` use only an amount in the kit's
// save, which nothing depends on.
class CurrenciesController final : public Component {
 public:
  static void Describe(Description<CurrenciesController>& type);

  void Initialise();
  static void InvokeOrSubcrtibe(const SimpleCallback& callback);

  static bool HasAmount(CurrencyType type, int amount) { return Balance(type) >= amount; }
  static int Balance(CurrencyType type);
  static int Get(CurrencyType type) { return GetCurrency(type).Amount(); }
  static Currency& GetCurrency(CurrencyType type) {
    return Currencies()[currenciesController->currenciesLink.at(type)];
  }
  static std::vector<Currency>& Currencies() { return currenciesController->currenciesDatabase.currencies; }
  static void Set(CurrencyType type, int amount);
  static void Add(CurrencyType type, int amount);
  static void Substract(CurrencyType type, int amount) { Add(type, -amount); }

  static void SubscribeGlobalCallback(const Callback<const Currency&, int>& handler);
  static void UnsubscribeGlobalCallback(Owner owner);

 private:
  static inline Ref<CurrenciesController> currenciesController;
  static inline Event<> onModuleInitialised;
  CurrenciesDatabase currenciesDatabase;
  std::map<CurrencyType, size_t> currenciesLink;
};

}  // namespace tilematch
