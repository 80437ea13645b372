#pragma once

#include <string_view>

#include "engine/objects/Ref.h"
#include "game/devtools/cheats/CheatBase.h"

// A view that shows the arguments of a cheat. In the cheat panel, this is MansionViewTest.
class I_CheatView {
 public:
  virtual ~I_CheatView() = default;
  virtual void RefreshArguments() = 0;
};

namespace MansionTestArgumentHelper {

inline constexpr char PrefixInfo[] = "info_";
inline constexpr char PrefixInt[] = "int_";
inline constexpr char PrefixFloat[] = "float_";
inline constexpr char PrefixString[] = "string_";
inline constexpr char PrefixBool[] = "bool_";
inline constexpr char PrefixButton[] = "button_";
inline constexpr char PrefixDropdown[] = "dropdown_";

inline Ref<I_CheatView> CurrentCheatView;

// These functions set an argument of a cheat. A new argument is added at the end, and an existing one keeps its place.
void SetInfo(CheatBase& cheat, std::string_view label, std::string text);
void SetIntArgument(CheatBase& cheat, std::string_view label, int value);
void SetFloatArgument(CheatBase& cheat, std::string_view label, float value);
void SetStringArgument(CheatBase& cheat, std::string_view label, std::string text);
void SetBoolArgument(CheatBase& cheat, std::string_view label, bool value);
void SetButtonArgument(CheatBase& cheat, std::string_view label, std::function<void()> action);
// Sets an argument with a list of options. The first call selects the first option, and later calls the one at
// `defaultIndex`.
void SetDropdownArgument(CheatBase& cheat, std::string_view label, std::vector<std::string> options, int defaultIndex,
                         std::function<void(const std::string&)> onChange = {});

// These functions return the value of an argument, or nullopt if it is empty. They throw std::out_of_range if the cheat
// has no argument with this label and type.
std::optional<int> GetIntArgument(const CheatBase& cheat, std::string_view label);
std::optional<float> GetFloatArgument(const CheatBase& cheat, std::string_view label);
std::optional<std::string> GetStringArgument(const CheatBase& cheat, std::string_view label);
std::optional<bool> GetBoolArgument(const CheatBase& cheat, std::string_view label);
std::optional<std::string> GetDropdownArgument(const CheatBase& cheat, std::string_view label);

void RefreshView();

}  // namespace MansionTestArgumentHelper
