/*
 * Times the first look-up in a store of 10,000 preferences after a restart, and takes the best of
 * nine tries.
 */
#include "engine/files/Preferences.h"

#include "engine/objects/Strings.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kEntries = 10000;
constexpr int kRounds = 9;

std::string Key(int number) { return Concat("Level.", number, ".Progress"); }

}  // namespace

Figures MeasurePreferences() {
  Bench bench(Setup::Drawing::Off);
  // Even numbers get an integer and odd ones a short text, so both kinds are read.
  for (int i = 0; i < kEntries; i += 2) {
    Preferences::SetInt(Key(i), i);
    Preferences::SetText(Key(i + 1), Concat(R"({"stars":3,"tries":2,"score":)", i, "}"));
  }
  // The first look-up after a start opens the file and reads all of it.
  const double best = BestOf(kRounds, [&] {
    bench.Restart();
    return Cost([] { Preferences::Has(Key(0)); });
  });
  Figure figure{.name = "10,000 preferences read at start", .value = best, .limit = 20, .unit = "ms"};
  // A read that loses entries would be quicker, so its time is dropped.
  if (Preferences::Keys().size() != kEntries) {
    figure.value.reset();
    figure.note = "not all of them came back";
  }
  return {figure};
}
