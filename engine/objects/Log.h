#pragma once

#include <deque>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Strings.h"

enum class LogKind { Info, Warning, Error, Fault };

// Use the log on the main thread only. Info, Warning and Error join their arguments to one line, as Concat does.
namespace Log {

// Raised for every line, except for lines that are logged by a handler of this event.
extern Event<LogKind, const std::string&> OnLine;

void Write(LogKind kind, std::string line);
// Only lines of this kind or a more serious one are printed to standard error. OnLine and Recent get all lines.
void SetPrinted(LogKind least);
// The last 50 lines, the oldest first.
const std::deque<std::string>& Recent();

template <class... Values>
void Info(const Values&... values) {
  Write(LogKind::Info, Concat(values...));
}
template <class... Values>
void Warning(const Values&... values) {
  Write(LogKind::Warning, Concat(values...));
}
template <class... Values>
void Error(const Values&... values) {
  Write(LogKind::Error, Concat(values...));
}

}  // namespace Log
