/*
 * Puts together a snapshot of the running game as lines with headings. Add stores functions in a
 * list that is kept per App, and Lines calls them only when a report is wanted. Their lines stand
 * between the scenes at the top and the locks, waits and last log entry at the end.
 */
#include "engine/app/Report.h"

#include <cstdio>

#include "engine/objects/Lock.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/time/Routines.h"

namespace {

constexpr size_t kWaitsShown = 6;

struct Source {
  Handle owner;
  std::string heading;
  std::function<std::string()> text;
};

PerApp<std::vector<Source>> sources;

std::string JoinOrNone(const std::vector<std::string>& parts, std::string_view separator) {
  return parts.empty() ? "none" : Strings::Join(parts, separator);
}

std::string SceneNames() {
  std::vector<std::string> names;
  const Scene& active = Scenes::Active();
  // Leaves out the first scene. There must be at least one, since subspan(1) of an empty span is
  // undefined.
  for (const auto& scene : Scenes::All().subspan(1)) {
    if (!scene->Name().empty()) names.push_back(scene->Name() + (scene.get() == &active ? " (active)" : ""));
  }
  return JoinOrNone(names, ", ") + (Clock::Scale() == 1 ? "" : Concat("; time scale ", Clock::Scale()));
}

// Takes the first waits as they come, without sorting, so the order of AllWaiting decides which
// ones are shown.
std::string LongestWaits() {
  std::vector<std::string> waits;
  for (const Routines::Waiting& waiting : Routines::AllWaiting()) {
    if (waits.size() == kWaitsShown) break;
    waits.push_back(Concat(waiting.function, " (", waiting.wait, ", ", Report::Seconds(waiting.age), ")"));
  }
  return JoinOrNone(waits, ", ");
}

}  // namespace

void Report::Add(Owner owner, std::string heading, std::function<std::string()> text) {
  // Sources whose owner has gone are swept out here, at the next Add. Until then Lines skips them.
  std::erase_if(*sources, [](const Source& source) { return !source.owner; });
  sources->push_back({owner, std::move(heading), std::move(text)});
}

void Report::Add(std::string heading, std::function<std::string()> text) {
  Add(Forever(), std::move(heading), std::move(text));
}

std::vector<Report::Line> Report::Lines() {
  std::vector<Line> lines{{"scenes", SceneNames()}};
  // A source's function must not call Add, which could move or erase elements of the vector during
  // this loop.
  for (const Source& source : *sources) {
    std::string text;
    if (source.owner) Fault::Guard("report", source.heading, [&] { text = source.text(); });
    if (!text.empty()) lines.push_back({source.heading, std::move(text)});
  }
  lines.push_back({"locks", HeldLocks()});
  lines.push_back({"waits", LongestWaits()});
  if (!Log::Recent().empty()) lines.push_back({"last log", Log::Recent().back()});
  return lines;
}

std::string Report::HeldLocks() {
  std::vector<std::string> sets;
  for (const LockSet* const set : LockSet::All()) {
    std::vector<std::string> keys;
    for (const LockSet::Held& held : set->Holders()) {
      keys.push_back(Concat("\"", held.key, "\" by ", held.owner, ", ", Seconds(Clock::Unscaled() - held.since)));
    }
    if (!keys.empty()) sets.push_back(Concat(set->Name(), ": ", Strings::Join(keys, "; ")));
  }
  return JoinOrNone(sets, " | ");
}

std::string Report::Seconds(double seconds) {
  char text[32];
  // Output that doesn't fit into the 32 characters is cut off, not written past the end.
  std::snprintf(text, sizeof text, "%.1f s", seconds);
  return text;
}
