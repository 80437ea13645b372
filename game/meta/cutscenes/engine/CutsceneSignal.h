#pragma once

// A cutscene has started, or has ended.
struct CutsceneSignal {
  bool IsStarted = false;
};
