// A rule for the check of the content. A window can pay a prize and also show its amount in a text. The two must agree.

#include <algorithm>

#include "engine/app/ContentCheck.h"
#include "engine/files/ContentFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Strings.h"

namespace {

void GatherAmounts(const Json::Node& node, std::vector<std::string>& amounts) {
  if (node.Has("itemType") && node.Has("amount")) amounts.push_back(Concat(node["amount"].Int()));
  for (const Json::Node& part : node) GatherAmounts(part, amounts);
}

// Reports texts in the window that show an amount which the window doesn't pay.
void CheckShownAmounts(const Json::Node& node, const std::vector<std::string>& paid, Reading& faults) {
  const std::string shown = node.Has("from") ? Strings::Replace(node["amount"].Text(), "+", "") : std::string();
  const bool isNumber = !shown.empty() && std::ranges::all_of(shown, [](char c) { return c >= '0' && c <= '9'; });
  if (isNumber && std::ranges::count(paid, shown) == 0) {
    faults.Complain(node["amount"], Concat("shows ", shown, ", which is the amount of no prize in this file"));
  }
  for (const Json::Node& part : node) CheckShownAmounts(part, paid, faults);
}

const ContentRule kWindowsShowWhatTheyPay([](Reading& faults) {
  for (const std::string& file : ContentFiles::List("templates/Popups", ".json")) {
    const Json::Node window = ContentFiles::ReadJson(file);
    std::vector<std::string> paid;
    GatherAmounts(window, paid);
    if (!paid.empty()) CheckShownAmounts(window, paid, faults);
  }
});

}  // namespace
