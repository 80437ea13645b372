/*
 * Stores and reads the typed arguments that a cheat keeps in its argumentDictionary. Each setter
 * goes through Obtain, which finds or creates the entry, and each getter through Get, which never
 * creates one. The key joins a type prefix and the label, so "int_Level" and "string_Level" can
 * exist side by side. Setters don't redraw anything, so a change made while a view is open needs
 * RefreshView.
 */
#include "game/devtools/cheats/MansionTestArgumentHelper.h"

#include <stdexcept>

#include "engine/objects/Log.h"

namespace MansionTestArgumentHelper {
namespace {

// Looking up a new key adds an empty slot, and the cast of its null pointer fails just as it does
// for an argument of another type, so both cases get a fresh object. A matching object is reused,
// which keeps the members that the setter doesn't assign, such as OnChange.
template <class Argument>
Argument& Obtain(CheatBase& cheat, std::string_view prefix, std::string_view label) {
  auto& slot = cheat.argumentDictionary[Concat(prefix, label)];
  if (!dynamic_cast<Argument*>(slot.get())) slot = std::make_shared<Argument>();
  slot->Key = label;
  return static_cast<Argument&>(*slot);
}

// A missing key throws, but an entry of the wrong type is only logged and gives nullopt. `read`
// may be a data member or a member function, because std::invoke accepts both.
template <class Argument, class Result, class Read>
std::optional<Result> Get(const CheatBase& cheat, std::string_view prefix, std::string_view label, Read read) {
  const auto* const slot = cheat.argumentDictionary.Find(Concat(prefix, label));
  if (!slot) throw std::out_of_range(Concat("the cheat has no argument ", prefix, label));
  if (const auto* const argument = dynamic_cast<const Argument*>(slot->get())) return std::invoke(read, *argument);
  Log::Error("Invalid type");
  return std::nullopt;
}

}  // namespace

void SetInfo(CheatBase& cheat, std::string_view label, std::string text) {
  Obtain<MansionTestArgumentInfo>(cheat, PrefixInfo, label).Value = std::move(text);
}

void SetIntArgument(CheatBase& cheat, std::string_view label, int value) {
  Obtain<MansionTestArgumentInt>(cheat, PrefixInt, label).Value = value;
}

void SetFloatArgument(CheatBase& cheat, std::string_view label, float value) {
  Obtain<MansionTestArgumentFloat>(cheat, PrefixFloat, label).Value = value;
}

void SetStringArgument(CheatBase& cheat, std::string_view label, std::string text) {
  Obtain<MansionTestArgumentString>(cheat, PrefixString, label).Value = std::move(text);
}

void SetBoolArgument(CheatBase& cheat, std::string_view label, bool value) {
  Obtain<MansionTestArgumentBool>(cheat, PrefixBool, label).Value = value;
}

void SetButtonArgument(CheatBase& cheat, std::string_view label, std::function<void()> action) {
  Obtain<MansionTestArgumentButton>(cheat, PrefixButton, label).Callback = std::move(action);
}

void SetDropdownArgument(CheatBase& cheat, std::string_view label, std::vector<std::string> options, int defaultIndex,
                         std::function<void(const std::string&)> onChange) {
  // This must come before Obtain, which creates the entry and would make every dropdown look
  // known. With a default of 2, the first call leaves Selected at 0, and the second sets it to 2.
  const bool isKnown = cheat.argumentDictionary.Find(Concat(PrefixDropdown, label)) != nullptr;
  auto& dropdown = Obtain<MansionTestArgumentDropdown>(cheat, PrefixDropdown, label);
  dropdown.Options = std::move(options);
  dropdown.OnValueChanged = std::move(onChange);
  dropdown.Default = defaultIndex;
  if (isKnown) dropdown.Selected = defaultIndex;
}

std::optional<int> GetIntArgument(const CheatBase& cheat, std::string_view label) {
  return Get<MansionTestArgumentInt, int>(cheat, PrefixInt, label, &MansionTestArgumentInt::Value);
}

std::optional<float> GetFloatArgument(const CheatBase& cheat, std::string_view label) {
  return Get<MansionTestArgumentFloat, float>(cheat, PrefixFloat, label, &MansionTestArgumentFloat::Value);
}

std::optional<std::string> GetStringArgument(const CheatBase& cheat, std::string_view label) {
  return Get<MansionTestArgumentString, std::string>(cheat, PrefixString, label, &MansionTestArgumentString::Value);
}

std::optional<bool> GetBoolArgument(const CheatBase& cheat, std::string_view label) {
  return Get<MansionTestArgumentBool, bool>(cheat, PrefixBool, label, &MansionTestArgumentBool::Value);
}

std::optional<std::string> GetDropdownArgument(const CheatBase& cheat, std::string_view label) {
  return Get<MansionTestArgumentDropdown, std::string>(cheat, PrefixDropdown, label,
                                                       &MansionTestArgumentDropdown::GetSelected);
}

// Does nothing while no view is set.
void RefreshView() {
  if (CurrentCheatView) CurrentCheatView->RefreshArguments();
}

}  // namespace MansionTestArgumentHelper
