/*
 * Formats amounts as short texts and checks or pays prices. CurrencyPrice leaves the balance to
 * CurrenciesController; SubstractFromBalance doesn't check it, so call EnoughMoneyOnBalance first.
 */
#include "game/minigames/kit/currency/Currency.h"

#include "engine/objects/Strings.h"
#include "game/minigames/kit/currency/CurrenciesController.h"

namespace tilematch {

void Currency::Describe(Description<Currency>& type) {
  type.Field("currencyType", &Currency::currencyType)
      .Field("defaultAmount", &Currency::defaultAmount)
      .Field("icon", &Currency::icon)
      .Field("displayAlways", &Currency::displayAlways)
      .Field("floatingCloud", &Currency::floatingCloud);
}

std::string Currency::AmountFormatted() const { return CurrenciesHelper::Format(Amount()); }

bool CurrencyPrice::EnoughMoneyOnBalance() const { return CurrenciesController::HasAmount(currencyType, price); }

void CurrencyPrice::SubstractFromBalance() const { CurrenciesController::Substract(currencyType, price); }

std::string CurrencyPrice::FormattedPrice() const { return CurrenciesHelper::Format(price); }

std::string CurrenciesHelper::Format(double value) {
  constexpr const char* DIGITS[] = {"", "K", "M", "B", "T", "Qa"};
  size_t unit = 0;
  // The last unit has no upper limit, so 2e18 becomes "2000Qa". Negative values are never divided
  // and keep all their digits.
  for (; value >= 1000 && unit + 1 < std::size(DIGITS); ++unit) value /= 1000;
  // The cast drops the fraction without rounding: 999999 gives "999K".
  if (unit == 0 || value >= 100) return Concat(int64_t(value), DIGITS[unit]);
  // Below 10 there are up to two decimals, otherwise one: 12345 becomes 12.345 and then "12.3K".
  return ::Format(value < 10 ? "{0:0.##}{1}" : "{0:0.#}{1}", value, DIGITS[unit]);
}

}  // namespace tilematch
