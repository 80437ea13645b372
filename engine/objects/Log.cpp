/*
 * Prints, stores and announces each log line, in this order, so a handler of OnLine already finds
 * the line in Recent.
 */
#include "engine/objects/Log.h"

#include <cstdio>

namespace {

constexpr size_t kLinesKept = 50;
// Indexed by LogKind, so keep both in the same order.
constexpr const char* kPrefixes[] = {"", "warning: ", "error: ", "fault: "};

LogKind leastPrinted = LogKind::Warning;
bool reporting = false;

std::deque<std::string>& Lines() {
  static auto* const lines = new std::deque<std::string>();
  return *lines;
}

}  // namespace

Event<LogKind, const std::string&> Log::OnLine;

void Log::Write(LogKind kind, std::string line) {
  if (kind >= leastPrinted) std::fprintf(stderr, "%s%s\n", kPrefixes[int(kind)], line.c_str());
  if (Lines().size() == kLinesKept) Lines().pop_front();
  Lines().push_back(line);
  // A handler that logs would otherwise raise OnLine again without end.
  if (reporting) return;
  reporting = true;
  OnLine.Raise(kind, line);
  reporting = false;
}

void Log::SetPrinted(LogKind least) { leastPrinted = least; }

const std::deque<std::string>& Log::Recent() { return Lines(); }
