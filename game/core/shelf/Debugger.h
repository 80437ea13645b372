#pragma once

#include <string_view>

// Writes log lines that begin with a coloured name. Unlike DebugClass, it also does so in the players' program.
namespace Debugger {

void error(std::string_view name, std::string_view data, std::string_view caller = {});
void warn(std::string_view name, std::string_view data);
void info(std::string_view name, std::string_view data);
void debug(std::string_view name, std::string_view data);
void success(std::string_view name, std::string_view data);
void debug(std::string_view value);

}  // namespace Debugger
