#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Json.h"
#include "engine/math/Color.h"
#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "engine/time/Random.h"

class Animator;
class Routine;

// A language and region, with its currency.
struct CultureInfo {
  std::string_view name;
  std::string_view isoCurrencySymbol;
  std::string_view currencySymbol;
};

// Functions for ads and the shop are in GameUtilitiesAds.h, those for pieces and squares in BoardUtilities.h.
namespace GameUtilities {

inline constexpr char rewardTimePostFix[] = "M";
// A cache for IsAutoTimeSet_Android. `isCheck` is true once the device has been asked. `IsAutoTimeSet` is its answer:
// whether it sets its clock automatically.
inline bool isCheck = false;
inline bool IsAutoTimeSet = false;

// Returns the time of the game's clock, in UTC. Until that clock runs, returns the device's time; see
// ServerClockPort::IsTimerActive.
DateTime Now();
inline DateTime GetDateTimeNow() { return Now(); }
// Returns the game's time as text, for example "31/12/2026 23:59:59".
std::string GetDataEntryDateString();
// Returns true if the two times are at most 26 hours apart.
bool IsEqual(int64_t ticks, int64_t otherTicks);
inline bool IsEqual(DateTime date, int64_t ticks) { return IsEqual(date.Ticks(), ticks); }
inline bool IsEqual(int64_t ticks, DateTime date) { return IsEqual(ticks, date.Ticks()); }

// Returns for example "FF8000".
std::string ColorToHex(Color color);
// Reads six or eight hexadecimal digits, with or without "#" or "0x" before them. Throws std::invalid_argument if the
// text is no colour.
Color HexToColor(std::string_view text);
// Rounds to this many decimal places. Halves go to the even neighbour: with 0 places, 2.5 becomes 2, and 3.5 becomes 4.
float RoundToDigits(float value, int digits);
// Returns 123 for "1.2.3". Each part should have one digit: for "1.12" it returns 22, the same as for "2.2".
int GetVersionNumberFromString(std::string_view version);
// Returns a number from 0 to 99999.
int GetRandomSeed();

bool IsLoggedIn();
// Returns 1 for "Male", 2 for "Female", otherwise 0.
int GetGenderIndex();
// Returns the name of the player's country, as the game has looked it up. Until then, returns the stored name, or
// "India" if there is none.
std::string GetCurrentCountry();
std::optional<CultureInfo> GetCultureInfoFromISOCurrencyCode(std::string_view code);
void CopyToClipboard(std::string_view text);

// Returns the clip's length in seconds, or 0 if there is no such clip.
float GetClipTime(const Animator& animator, std::string_view clipName);
// Calls `callback` after this many seconds, whatever the game's time scale. Run or await the returned routine.
Routine WaitAndCallCoroutine(float seconds, Callback<> callback);

inline std::vector<int> Clone(const std::vector<int>& list) { return list; }

template <class T>
std::optional<T> GetSerializedClass(std::string_view json) {
  return Json::Read<T>(json);
}

template <class List>
void Shuffle(List& list) {
  Random::Shuffle(list);
}

}  // namespace GameUtilities
