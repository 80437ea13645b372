#include <algorithm>
#include <cstdio>
#include <set>
#include <string_view>

#include "engine/objects/Fault.h"
#include "engine/objects/Log.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

struct Measurement {
  std::string_view name;
  Figures (*measure)();
};

// The order matters:
//   - The start comes first, because a child process begins with its parent's peak memory.
//   - The events come next, because their child processes need a parent in which no game has run.
//   - The drawing comes late, because it runs the whole game, whose statics stay in this process.
constexpr Measurement kMeasurements[] = {
    {"start", MeasureStart},       {"events", MeasureEvents},       {"sprites", MeasureSprites},
    {"board", MeasureBoardUpdate}, {"play", MeasurePlay},           {"power-ups", MeasurePowerUps},
    {"template", MeasureTemplate}, {"popup", MeasurePopup},         {"preferences", MeasurePreferences},
    {"room", MeasureRoom},         {"community", MeasureCommunity}, {"drawing", MeasureDrawing},
    {"sound", MeasureSound},       {"server", MeasureServer},       {"commits", MeasureCommits},
};

void PrintRow(const char* name, const char* value, const char* limit, const char* verdict, const char* note) {
  std::printf("%-44s %10s %10s  %-7s %s\n", name, value, limit, verdict, note);
  std::fflush(stdout);
}

void Print(const Figure& figure) {
  const auto withUnit = [&](double number) { return Rounded(number) + (figure.unit.empty() ? "" : " ") + figure.unit; };
  PrintRow(figure.name.c_str(), figure.value ? withUnit(*figure.value).c_str() : "-", withUnit(figure.limit).c_str(),
           figure.IsMet() ? "ok" : "MISSED", figure.note.c_str());
}

// Makes the measurement. If the game has reported a fault, the figures get no value: something was probably left out,
// and they would look too good.
Figures Take(const Measurement& measurement) {
  Figures figures = measurement.measure();
  const std::vector<std::string> faults = Fault::Take();
  if (faults.empty()) return figures;
  for (Figure& figure : figures) {
    figure.value.reset();
    figure.note = faults.front();
  }
  return figures;
}

bool IsKnown(std::string_view name) {
  return std::ranges::find(kMeasurements, name, &Measurement::name) != std::end(kMeasurements);
}

}  // namespace

int main(int argc, char** argv) {
  const std::set<std::string_view> chosen(argv + 1, argv + argc);
  if (const auto unknown = std::ranges::find_if_not(chosen, IsKnown); unknown != chosen.end()) {
    const bool asksForHelp = *unknown == "--help";
    if (!asksForHelp) std::fprintf(stderr, "There is no \"%s\" to measure.\n", std::string(*unknown).c_str());
    std::fputs("Without arguments all is measured; else any of:", stderr);
    for (const Measurement& measurement : kMeasurements) std::fprintf(stderr, " %s", measurement.name.data());
    std::fputs("\n", stderr);
    return asksForHelp ? 0 : 2;
  }
#ifndef NDEBUG
  std::puts("This build is not optimised; the limits are those of the release build.");
#endif

  // Print nothing below a fault. Some levels run without the content that a server provides, and their warnings would
  // appear between the figures.
  Log::SetPrinted(LogKind::Fault);
  bool allMet = true;
  PrintRow("figure", "measured", "limit", "verdict", "");
  for (const Measurement& measurement : kMeasurements) {
    if (!chosen.empty() && !chosen.contains(measurement.name)) continue;
    for (const Figure& figure : Take(measurement)) {
      Print(figure);
      allMet &= figure.IsMet();
    }
  }
  return allMet ? 0 : 1;
}
