#pragma once

#include <string_view>

// Log lines with a coloured name in front. Unlike those of DebugClass they are written on every device.
namespace Debugger {

void error(std::string_view name, std::string_view data, std::string_view caller = {});
void warn(std::string_view name, std::string_view data);
void info(std::string_view name, std::string_view data);
void debug(std::string_view name, std::string_view data);
void success(std::string_view name, std::string_view data);
void debug(std::string_view value);

}  // namespace Debugger
