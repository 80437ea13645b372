/*
 * Links each currency type to its entry in the database, loads its saved amount and tells
 * listeners about changes. Initialise must come first, since the accessors go through the static
 * controller; code that may run earlier can wait with InvokeOrSubcrtibe. A change updates the
 * kit's save, marks it for saving and then raises the currency's event.
 */
#include "game/minigames/kit/currency/CurrenciesController.h"

#include <utility>

#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/minigames/kit/currency/FloatingCloud.h"
#include "game/minigames/kit/save/SaveController.h"

namespace tilematch {

REGISTER(CurrenciesController);

void CurrenciesController::Describe(Description<CurrenciesController>& type) {
  type.Field("currenciesDatabase", &CurrenciesController::currenciesDatabase);
}

void CurrenciesController::Initialise() {
  if (currenciesController) return;
  currenciesController = this;
  for (size_t index = 0; index < Currencies().size(); ++index) {
    Currency& currency = Currencies()[index];
    // On a duplicate type, emplace keeps the first entry, so GetCurrency goes on returning that
    // one.
    if (currenciesLink.emplace(currency.currencyType, index).second) {
      // FloatingCloud files a cloud under the hash of its name, so the name must be set before
      // RegisterCase.
      currency.floatingCloud.name = EnumName(currency.currencyType);
      FloatingCloud::RegisterCase(currency.floatingCloud);
    } else {
      Log::Error("[Currency Syste]: Currency with type ", EnumName(currency.currencyType), " added to database twice!");
    }
    currency.save = SaveController::GetSaveObject<Currency::Save>(Concat("currency:", int(currency.currencyType)));
    if (currency.save->amount == -1) currency.save->amount = currency.defaultAmount;
  }
  // The event is emptied before it is raised, so each waiting callback is dropped after this one
  // call. Callbacks that come later run at once, because currenciesController is already set.
  std::exchange(onModuleInitialised, {}).Raise();
}

void CurrenciesController::InvokeOrSubcrtibe(const SimpleCallback& callback) {
  if (currenciesController) return callback();
  onModuleInitialised.Add(callback.Life(), callback);
}

int CurrenciesController::Balance(CurrencyType type) {
  return type == CurrencyType::Coins ? MyDB::GetIntData(DBKeys::CoinStorage) : Get(type);
}

void CurrenciesController::Set(CurrencyType type, int amount) {
  GetCurrency(type).save->amount = amount;
  SaveController::MarkAsSaveIsRequired();
  // The wallet hasn't changed, so a counter that redraws now shows the same number of coins as
  // before.
  GetCurrency(type).OnCurrencyChanged.Raise(GetCurrency(type), 0);
}

void CurrenciesController::Add(CurrencyType type, int amount) {
  GetCurrency(type).save->amount += amount;
  // This passes the change and not the new total: spending 100 through Substract passes -100.
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, amount);
  SaveController::MarkAsSaveIsRequired();
  GetCurrency(type).OnCurrencyChanged.Raise(GetCurrency(type), amount);
}

void CurrenciesController::SubscribeGlobalCallback(const Callback<const Currency&, int>& handler) {
  for (Currency& currency : Currencies()) currency.OnCurrencyChanged.Add(handler.Life(), handler);
}

void CurrenciesController::UnsubscribeGlobalCallback(Owner owner) {
  // Removal goes by owner, so handlers that the owner added directly to a currency's event go too.
  for (Currency& currency : Currencies()) currency.OnCurrencyChanged.RemoveAll(owner);
}

}  // namespace tilematch
