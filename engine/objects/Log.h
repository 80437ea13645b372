#pragma once

#include <deque>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Strings.h"

enum class LogKind { Info, Warning, Error, Fault };

// Main thread only. The parts of a line are joined as by Concat.
namespace Log {

// Hears every line but those written inside its own handlers.
extern Event<LogKind, const std::string&> OnLine;

void Write(LogKind kind, std::string line);
// Lines of a lesser kind are not printed to standard error; handlers and Recent still see them.
void SetPrinted(LogKind least);
// The last lines, oldest first.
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
