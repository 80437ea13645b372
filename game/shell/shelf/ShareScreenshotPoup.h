#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;
class Picture;

// A window for developers, to try out the device's menu for sharing.
class ShareScreenshotPoup final : public Component {
 public:
  static void Describe(Description<ShareScreenshotPoup>& type);

  void ShareScreenshotNow();
  void ShareTexture();
  void ShareTexts();
  void Test();
  // Shows a picture from the data folder, then passes it to `callback`. If that fails, only logs an error.
  void LoadSpriteFromPath(std::string_view path, const Callback<const Picture&>& callback);

 private:
  Ref<Image> targetRenderer;
};
