#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "engine/files/TempFolder.h"
#include "engine/run/App.h"

// A running App without the game, on a fresh data folder. A fault that the test has not taken fails it.
class EngineTest : public testing::Test {
 protected:
  EngineTest();
  void SetUp() override;
  void TearDown() override;

  // Ends the App properly and starts the next one on the same folders, with `setup` as it is now.
  void Restart();
  void Step(int frames = 1);
  void Advance(double seconds);
  // Adds a file such as "templates/box.json" to the content, ahead of the game's own.
  void WriteContent(std::string_view file, std::string_view text);

  TempFolder content;
  TempFolder data;
  // A fixture's constructor may change it. Spelt with `::` because the test framework has a member of that name.
  ::Setup setup;
  std::optional<App> app;
};
