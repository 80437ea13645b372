/*
 * Turns each condition into a bool plus a toast. Callers chain the checks with &&, so the player
 * sees only the first reason that applies. CleanAndCheck is the only one that changes what it is
 * given.
 */
#include "game/social/chat/screen/ChatChecks.h"

#include "engine/ui/InputField.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr char kInvalidCharacters[] = "Invalid Characters!";

bool HoldsElseSay(bool holds, std::string_view toast) {
  if (!holds) ToastMessageController::Show(toast);
  return holds;
}

}  // namespace

bool ChatChecks::IsOnlineElseSay() {
  return HoldsElseSay(InternetChecker::IsConnectedtoInternet(), "Please Check Your Internet Connection!");
}

bool ChatChecks::IsSignedInElseSay() { return HoldsElseSay(MyLoginManager::IsLoggedIn(), "Please log-In first!"); }

bool ChatChecks::IsServerTimeKnownElseSay() {
  if (ServerClockPort::Get().IsServerTimeFetchSuccess()) return true;
  // Only starts the fetch. This press still fails, and a later one passes once the time is known.
  ServerClockPort::Get().FetchServerTime();
  return HoldsElseSay(false, "Please wait!");
}

bool ChatChecks::IsClockRightElseSay() {
  return HoldsElseSay(!ServerClockPort::Get().CheckTimeMisMatched(), "Please Check Your Device DateTime!");
}

bool ChatChecks::MayTakePartElseSay() { return IsOnlineElseSay() && IsSignedInElseSay(); }

bool ChatChecks::CleanAndCheck(InputField& input, bool trimsCleanedEnd) {
  std::u32string codes = Utf8::Decode(input.GetText());
  // "Hi" followed by U+1F600 loses its last character, and the field then holds "Hi".
  if (std::erase_if(codes, [](char32_t code) { return Utf16Length(code) > 1; }) > 0) {
    // If only blanks are left, the search returns npos. Adding 1 to that gives 0, so the whole
    // text is erased.
    if (trimsCleanedEnd) codes.erase(codes.find_last_not_of(U" \t\n") + 1);
    input.SetText(Utf8::Encode(codes));
    return HoldsElseSay(false, kInvalidCharacters);
  }
  // Removed emoji can leave joiners (U+200D) and variation selectors (U+FE0F) behind. A text made
  // only of these counts as blank.
  const bool isBlank = codes.find_first_not_of(U" \t\n\r\u00A0\u3000\u200D\uFE0F") == codes.npos;
  return HoldsElseSay(!isBlank, codes.empty() ? "Please Enter Message!" : kInvalidCharacters);
}
