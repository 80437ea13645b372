#pragma once

#include <string>

#include "engine/objects/Component.h"

// Holds an author's settings for screenshots.
class ScreenshotHelperComponent final : public Component {
 public:
  static void Describe(Description<ScreenshotHelperComponent>& type);

  std::string folder = "E:/My_screenshots/";
  int superSize = 1;
};

// Has no behaviour. Authors can only mark an object with it.
class TestGetAllData final : public Component {};
