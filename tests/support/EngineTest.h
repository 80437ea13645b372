#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "engine/files/TempFolder.h"
#include "engine/run/App.h"

// Runs an App without the game, on an empty data folder. A test fails if it leaves a fault that it hasn't fetched with
// `Fault::Take`.
class EngineTest : public testing::Test {
 protected:
  EngineTest();
  void SetUp() override;
  void TearDown() override;

  // Ends the App properly and starts a new one on the same folders, with the present values in `setup`.
  void Restart();
  void Step(int frames = 1);
  void Advance(double seconds);
  // Adds a file such as "templates/box.json" to the content. It replaces a file of the game with the same name.
  void WriteContent(std::string_view file, std::string_view text);

  TempFolder content;
  TempFolder data;
  // Settings for the App, which a derived class may change in its constructor. Written as `::Setup` because the test
  // framework has a member of that name.
  ::Setup setup;
  std::optional<App> app;
};
