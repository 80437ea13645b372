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

// A language and region with its money.
struct CultureInfo {
  std::string_view name;
  std::string_view isoCurrencySymbol;
  std::string_view currencySymbol;
};

// Ads and the store: GameUtilitiesAds.h; pieces and squares: BoardUtilities.h.
namespace GameUtilities {

inline constexpr char rewardTimePostFix[] = "M";
// The clock gate's memory of whether the device sets its time automatically, and whether that has been asked.
inline bool isCheck = false;
inline bool IsAutoTimeSet = false;

// The game's "now" in UTC: the server's while its clock runs, else the device's.
DateTime Now();
inline DateTime GetDateTimeNow() { return Now(); }
// "31/12/2026 23:59:59".
std::string GetDataEntryDateString();
// Whether they lie at most 26 hours apart.
bool IsEqual(int64_t ticks, int64_t otherTicks);
inline bool IsEqual(DateTime date, int64_t ticks) { return IsEqual(date.Ticks(), ticks); }
inline bool IsEqual(int64_t ticks, DateTime date) { return IsEqual(ticks, date.Ticks()); }

// "FF8000".
std::string ColorToHex(Color color);
// Six or eight digits, with or without "#" or "0x". Bad text throws std::invalid_argument.
Color HexToColor(std::string_view text);
// Halves go to the even neighbour.
float RoundToDigits(float value, int digits);
// "1.2.3" is 123; a part of two digits overlaps its left neighbour.
int GetVersionNumberFromString(std::string_view version);
// From 0 to 99999.
int GetRandomSeed();

bool IsLoggedIn();
// 1 for "Male", 2 for "Female", else 0.
int GetGenderIndex();
// The country that was looked up, else the stored one, else "India".
std::string GetCurrentCountry();
std::optional<CultureInfo> GetCultureInfoFromISOCurrencyCode(std::string_view code);
void CopyToClipboard(std::string_view text);

// 0 for a missing clip.
float GetClipTime(const Animator& animator, std::string_view clipName);
// In real time; not started.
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
