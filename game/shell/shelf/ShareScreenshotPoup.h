#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;
class Picture;

// A developer's panel that tries out the sharing sheet.
class ShareScreenshotPoup final : public Component {
 public:
  static void Describe(Description<ShareScreenshotPoup>& type);

  void ShareScreenshotNow();
  void ShareTexture();
  void ShareTexts();
  void Test();
  // Shows a picture of the data folder. A failure is logged, and `callback` does not hear of it.
  void LoadSpriteFromPath(std::string_view path, const Callback<const Picture&>& callback);

 private:
  Ref<Image> targetRenderer;
};
