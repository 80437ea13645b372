/*
 * Builds an App for each test from two temporary folders and checks for faults after it has ended.
 */
#include "tests/support/EngineTest.h"

#include <cmath>

#include "engine/files/Assets.h"
#include "engine/objects/Fault.h"

EngineTest::EngineTest() {
  setup.content = ::Setup::GameContent();
  // Placed in front of the game's content, so that files of a test win.
  setup.content.insert(setup.content.begin(), content.Path());
  setup.dataFolder = data.Path();
}

void EngineTest::SetUp() { app.emplace(setup); }

void EngineTest::TearDown() {
  app.reset();
  // Taken after the App has ended, so that faults from its shutdown count too.
  for (const std::string& fault : Fault::Take()) ADD_FAILURE() << "fault: " << fault;
}

void EngineTest::Restart() {
  app.reset();
  app.emplace(setup);
}

void EngineTest::Step(int frames) {
  for (int i = 0; i < frames; ++i) app->Step();
}

void EngineTest::Advance(double seconds) { Step(int(std::lround(seconds / App::kFixedStep))); }

void EngineTest::WriteContent(std::string_view file, std::string_view text) {
  content.Write(file, text);
  Assets::ReloadChanged();
}
