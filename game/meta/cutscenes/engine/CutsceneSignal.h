#pragma once

// Fired when a cutscene starts, and when it ends.
struct CutsceneSignal {
  bool IsStarted = false;
};
