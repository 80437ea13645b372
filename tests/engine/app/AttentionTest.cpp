#include "engine/app/Attention.h"

#include <gtest/gtest.h>

namespace {

using enum WindowEvent::Kind;

TEST(Attention, AWindowRestsOnlyWhileNobodyLooksAtIt) {
  const struct {
    const char* when;
    std::vector<std::pair<double, WindowEvent::Kind>> events;
    double now;
    bool isIdle, isUnattended, isAway;
  } cases[] = {
      {"just opened", {}, 5, false, false, false},
      {"a scene is watched", {}, 60, true, false, false},
      {"the player has gone to dinner", {}, 400, true, true, false},
      {"he is back", {{400, PointerMoved}}, 401, false, false, false},
      {"a glance at another window", {{10, FocusLost}}, 20, true, true, false},
      {"at work in it", {{10, FocusLost}, {25, Exposed}}, 40, true, true, true},
      {"the mouse only crosses this one", {{10, FocusLost}, {39, PointerMoved}}, 40, true, true, true},
      {"back from there", {{10, FocusLost}, {40, FocusGained}}, 41, false, false, false},
      {"fetched from the bar by a desktop that tells no focus",
       {{10, Minimised}, {40, Restored}},
       41,
       false,
       false,
       false},
  };
  for (const auto& row : cases) {
    Attention attention(0);
    for (const auto& [time, kind] : row.events) attention.NoteEvent(kind, time);
    EXPECT_EQ(attention.IsIdle(row.now), row.isIdle) << row.when;
    EXPECT_EQ(attention.IsUnattended(row.now), row.isUnattended) << row.when;
    EXPECT_EQ(attention.IsAway(row.now), row.isAway) << row.when;
  }
}

}  // namespace
