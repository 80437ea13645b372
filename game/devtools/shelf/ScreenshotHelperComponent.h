#pragma once

#include <string>

#include "engine/objects/Component.h"

// Holds the settings of an editor's screenshots.
class ScreenshotHelperComponent final : public Component {
 public:
  static void Describe(Description<ScreenshotHelperComponent>& type);

  std::string folder = "E:/My_screenshots/";
  int superSize = 1;
};

// Only marks an object.
class TestGetAllData final : public Component {};
