#pragma once

#include <string_view>

#include "engine/objects/Ref.h"
#include "game/devtools/cheats/CheatBase.h"

// What shows the arguments of a cheat.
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

// A new argument takes the last place; a known one keeps its own.
void SetInfo(CheatBase& cheat, std::string_view label, std::string text);
void SetIntArgument(CheatBase& cheat, std::string_view label, int value);
void SetFloatArgument(CheatBase& cheat, std::string_view label, float value);
void SetStringArgument(CheatBase& cheat, std::string_view label, std::string text);
void SetBoolArgument(CheatBase& cheat, std::string_view label, bool value);
void SetButtonArgument(CheatBase& cheat, std::string_view label, std::function<void()> action);
// A new one has its first option selected, a known one the default.
void SetDropdownArgument(CheatBase& cheat, std::string_view label, std::vector<std::string> options, int defaultIndex,
                         std::function<void(const std::string&)> onChange = {});

// A label that was never set with that type throws std::out_of_range.
std::optional<int> GetIntArgument(const CheatBase& cheat, std::string_view label);
std::optional<float> GetFloatArgument(const CheatBase& cheat, std::string_view label);
std::optional<std::string> GetStringArgument(const CheatBase& cheat, std::string_view label);
std::optional<bool> GetBoolArgument(const CheatBase& cheat, std::string_view label);
std::optional<std::string> GetDropdownArgument(const CheatBase& cheat, std::string_view label);

void RefreshView();

}  // namespace MansionTestArgumentHelper
