#pragma once

#include <gtest/gtest.h>

#include "engine/device/StandIns.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

// Returns a moment of March 2027, whose 1st is a Monday.
inline DateTime InMarch(int day, int hour = 12, int minute = 0, int second = 0) {
  return {2027, 3, day, hour, minute, second, DateTime::Kind::Utc};
}

struct Complaints final : Tracked {
  Complaints() {
    Log::OnLine.Add(this, [this](LogKind kind, const std::string& line) {
      if (kind != LogKind::Info) lines.push_back(line);
    });
  }

  std::vector<std::string> lines;
};
