/*
 * Gathers small helpers for time, colours, numbers, the player's profile and currencies. Most work
 * directly on their arguments, while the time, login and country come through ports or the MyDB
 * store, so those answers can change between calls. The functions that need the current time share
 * `Now`, which keeps them on the game's clock.
 */
#include "game/core/helpers/GameUtilities.h"

#include <cmath>
#include <stdexcept>

#include "engine/device/System.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Strings.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/store/MyDB.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/ServerClockPort.h"

namespace {

constexpr int64_t kEqualWithinTicks = 26 * TimeSpan::kTicksPerHour;
constexpr int kSeedCount = 100'000;

// Each currency occurs once, so a search by its code has one possible result. The euro, for
// example, stands only under "de-DE".
constexpr CultureInfo kCultures[] = {
    {"ar-AE", "AED", "د.إ"}, {"ar-EG", "EGP", "ج.م"}, {"ar-SA", "SAR", "ر.س"}, {"bn-BD", "BDT", "৳"},
    {"cs-CZ", "CZK", "Kč"},  {"da-DK", "DKK", "kr."}, {"de-CH", "CHF", "CHF"}, {"de-DE", "EUR", "€"},
    {"en-AU", "AUD", "$"},   {"en-CA", "CAD", "$"},   {"en-GB", "GBP", "£"},   {"en-HK", "HKD", "$"},
    {"en-IN", "INR", "₹"},   {"en-NG", "NGN", "₦"},   {"en-NZ", "NZD", "$"},   {"en-PH", "PHP", "₱"},
    {"en-SG", "SGD", "$"},   {"en-US", "USD", "$"},   {"en-ZA", "ZAR", "R"},   {"es-AR", "ARS", "$"},
    {"es-CL", "CLP", "$"},   {"es-CO", "COP", "$"},   {"es-MX", "MXN", "$"},   {"es-PE", "PEN", "S/"},
    {"he-IL", "ILS", "₪"},   {"hu-HU", "HUF", "Ft"},  {"id-ID", "IDR", "Rp"},  {"ja-JP", "JPY", "¥"},
    {"kk-KZ", "KZT", "₸"},   {"ko-KR", "KRW", "₩"},   {"ms-MY", "MYR", "RM"},  {"nb-NO", "NOK", "kr"},
    {"pl-PL", "PLN", "zł"},  {"pt-BR", "BRL", "R$"},  {"ro-RO", "RON", "lei"}, {"ru-RU", "RUB", "₽"},
    {"sv-SE", "SEK", "kr"},  {"th-TH", "THB", "฿"},   {"tr-TR", "TRY", "₺"},   {"uk-UA", "UAH", "₴"},
    {"ur-PK", "PKR", "Rs"},  {"vi-VN", "VND", "₫"},   {"zh-CN", "CNY", "¥"},   {"zh-TW", "TWD", "NT$"}};

}  // namespace

namespace GameUtilities {

DateTime Now() { return ServerClockPort::Get().GetServerDateTime(); }

std::string GetDataEntryDateString() { return Now().ToText("dd/MM/yyyy HH:mm:ss"); }

bool IsEqual(int64_t ticks, int64_t otherTicks) {
  // Other players' records can contain any number. DateTime limits it, so that the subtraction can't overflow.
  return (DateTime::FromTicks(ticks) - DateTime::FromTicks(otherTicks)).Abs().Ticks() <= kEqualWithinTicks;
}

// Skips the first character of the colour's text and keeps the six after it, so the alpha is lost.
std::string ColorToHex(Color color) { return Strings::Upper(color.ToText().substr(1, 6)); }

// Only exactly eight digits keep their alpha; any other length is cut to the first six, so
// "#FF80001" reads as "FF8000". A shorter text goes on as it is, and Color::Parse decides whether
// it is a colour.
Color HexToColor(std::string_view text) {
  const std::string digits = Strings::Replace(Strings::Replace(text, "0x", ""), "#", "");
  const std::optional<Color> color = Color::Parse("#" + (digits.size() == 8 ? digits : digits.substr(0, 6)));
  if (!color) throw std::invalid_argument(Concat("\"", text, "\" is no colour"));
  return *color;
}

// Shifts the wanted places before the point, rounds, and shifts back: 1.25 with 1 digit becomes
// 12.5, then 12, then 1.2. std::nearbyint sends halves to the even neighbour in the default
// rounding mode.
float RoundToDigits(float value, int digits) {
  const float factor = std::pow(10.0f, float(digits));
  return std::nearbyint(value * factor) / factor;
}

// Each part is added to ten times the number so far. A part that isn't a number counts as 0, so
// "2.x.1" gives 201. The sum is unsigned because a very long version then wraps around, where a
// signed one would be undefined.
int GetVersionNumberFromString(std::string_view version) {
  unsigned number = 0;
  for (const std::string& part : Strings::Split(version, '.')) {
    number = number * 10 + unsigned(KovrinExtensionsMethods::ParseOrDefault(part, 0));
  }
  return int(number);
}

int GetRandomSeed() { return Random::Range(0, kSeedCount); }

bool IsLoggedIn() { return AccountPort::Get().IsLoggedIn(); }

// The comparison is exact, so "male" gives 0, just like a text that is neither of the two.
int GetGenderIndex() {
  const std::string gender = MyDB::GetStringData(DBKeys::Gender);
  if (gender == "Male") return 1;
  return gender == "Female" ? 2 : 0;
}

std::string GetCurrentCountry() {
  // Trimming serves only the test: a name of mere spaces counts as missing, but a real name is
  // returned with its spaces.
  if (!Strings::Trim(AdsPort::CountryName).empty()) return AdsPort::CountryName;
  return MyDB::HasKey(DBKeys::Country) ? MyDB::GetStringData(DBKeys::Country) : "India";
}

// The code must match in upper case: "usd" finds nothing. The result is a copy whose views point
// to string literals, so it stays valid for as long as the program runs.
std::optional<CultureInfo> GetCultureInfoFromISOCurrencyCode(std::string_view code) {
  const auto culture = std::ranges::find(kCultures, code, &CultureInfo::isoCurrencySymbol);
  return culture == std::end(kCultures) ? std::nullopt : std::optional(*culture);
}

void CopyToClipboard(std::string_view text) { System::Current().SetClipboard(text); }

float GetClipTime(const Animator& animator, std::string_view clipName) { return animator.ClipLength(clipName); }

// The callback is taken by value so that the suspended routine owns it; a reference could outlive
// the caller's object during the wait.
Routine WaitAndCallCoroutine(float seconds, Callback<> callback) {
  co_await UnscaledSeconds(seconds);
  callback();
}

}  // namespace GameUtilities
