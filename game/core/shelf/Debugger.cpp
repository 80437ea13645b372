/*
 * Wraps the name in a colour tag and hands the line to the engine's log. Errors and warnings go
 * out at their own levels, the rest as info.
 */
#include "game/core/shelf/Debugger.h"

#include "engine/objects/Log.h"

namespace Debugger {
namespace {

constexpr std::string_view colorRed = "<color=red>";
constexpr std::string_view colorYellow = "<color=yellow>";
constexpr std::string_view colorBLue = "<color=blue>";
constexpr std::string_view colorWhite = "<color=white>";
constexpr std::string_view colorGreen = "<color=green>";
// Also holds the separator, so the name `Shop` and the data `open` read as `Shop: open` once the
// tags are rendered.
constexpr std::string_view colorEnd = "</color>: ";

}  // namespace

void error(std::string_view name, std::string_view data, std::string_view caller) {
  // The caller stands before the colour tag and so stays uncoloured.
  Log::Error(caller, colorRed, name, colorEnd, data);
}
void warn(std::string_view name, std::string_view data) { Log::Warning(colorYellow, name, colorEnd, data); }
void info(std::string_view name, std::string_view data) { Log::Info(colorBLue, name, colorEnd, data); }
void debug(std::string_view name, std::string_view data) { Log::Info(colorWhite, name, colorEnd, data); }
void success(std::string_view name, std::string_view data) { Log::Info(colorGreen, name, colorEnd, data); }
void debug(std::string_view value) { Log::Info(value); }

}  // namespace Debugger
