#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/DeviceCard.h"

// One call to a stand-in. For example, the name is "Ads.Show" and the details are "First Rewarded".
struct DeviceCall {
  std::string ToText() const { return details.empty() ? name : name + " " + details; }

  std::string name;
  std::string details;
};

// On the desktop, each service of a phone is replaced by a stand-in, which usually shows a card. The calls to all
// stand-ins are recorded here, and tests can set the answers.
namespace StandIns {

// The calls since this App has started, oldest first. Only the last few thousand are kept.
const std::vector<DeviceCall>& Recorded();
// Returns how many recorded calls begin with this text, such as "Ads.Show First".
int Count(std::string_view beginning);
void ClearRecorded();

// Sets the answer to the next call of this name. The call then shows no card, and is answered in the next frame. An
// unknown call or answer is reported as a fault.
//
//   Purchases.Buy         buy, "buy 3" (a quantity), cancel, decline, forge (a receipt that does not verify)
//   Ads.Network           present, absent (what Ads::IsPresent returns)
//   Ads.Load              ready, none (after 0.3 s, whatever AdPace says)
//   Ads.Show              earn, close, fail (full-screen ads)
//   Permissions.Request   allow, deny
//   Sharing.Share         copy, cancel
//   Reviews.Request       rate, "rate 4", cancel
void AnswerNext(std::string_view call, std::string_view answer);
// Sets the answer to all calls of this name, after those that AnswerNext has set. An empty answer brings the card back.
void AnswerAlways(std::string_view call, std::string_view answer);
bool IsAnswer(std::string_view call, std::string_view answer);

// Records a call. This function and those below are only for the stand-ins.
void Record(std::string_view name, std::string_view details = {});
std::optional<std::string> TakeAnswer(std::string_view call);
// Shows a card, and returns it so that the caller can fill it. Returns null if a test has set the answer. In both cases
// `done` is called once, in a later frame.
DeviceCard* Ask(std::string_view call, std::string_view cardPath, Callback<const std::string&> done);
// Reads `value` from a JSON file in the data folder. A file that can't be read is renamed, for example to
// "orders.json.broken".
void Load(std::string_view file, void* value, const ValueType& type);
template <class T>
void Load(std::string_view file, T& value) {
  Load(file, &value, ValueTypeOf<T>());
}

}  // namespace StandIns
