#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/DeviceCard.h"

// One call to a stand-in: "Ads.Show" with "First Rewarded".
struct DeviceCall {
  std::string ToText() const { return details.empty() ? name : name + " " + details; }

  std::string name;
  std::string details;
};

// What the desktop's stand-ins have been asked, and how tests tell them to answer.
namespace StandIns {

// Of this App, oldest first. Only the last few thousand are kept.
const std::vector<DeviceCall>& Recorded();
// Of those whose text begins like this: "Ads.Show First".
int Count(std::string_view beginning);
void ClearRecorded();

// In place of showing its card, the call is answered in the next frame. Any other call or answer is a fault.
//
//   Purchases.Buy         buy, "buy 3" (a quantity), cancel, decline, forge (a receipt that does not verify)
//   Ads.Network           present, absent
//   Ads.Load              ready (at once, whatever the pace), none
//   Ads.Show              earn, close, fail (full-screen ads)
//   Permissions.Request   allow, deny
//   Sharing.Share         copy, cancel
//   Reviews.Request       rate, "rate 4", cancel
void AnswerNext(std::string_view call, std::string_view answer);
// After those of AnswerNext. An empty answer brings the card back.
void AnswerAlways(std::string_view call, std::string_view answer);
bool IsAnswer(std::string_view call, std::string_view answer);

// The rest is for the stand-ins.
void Record(std::string_view name, std::string_view details = {});
std::optional<std::string> TakeAnswer(std::string_view call);
// `done` comes once and later. The card, for the caller to fill; none when a test has answered.
DeviceCard* Ask(std::string_view call, std::string_view cardPath, Callback<const std::string&> done);
// A JSON file of the data folder. One that cannot be read is kept under another name.
void Load(std::string_view file, void* value, const ValueType& type);
template <class T>
void Load(std::string_view file, T& value) {
  Load(file, &value, ValueTypeOf<T>());
}

}  // namespace StandIns
