/*
 * Tries out sharing of a new screenshot, a stored picture and plain text. Both the screenshot and
 * the stored picture go through LoadSpriteFromPath, which reads, decodes and shows a file before
 * it runs its callback. For the screenshot this only displays the result, while ShareTexture does
 * its sharing inside the callback.
 */
#include "game/shell/shelf/ShareScreenshotPoup.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Picture.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "game/core/services/DebugClass.h"
#include "game/core/shelf/NativeShareHelperMethods.h"

REGISTER(ShareScreenshotPoup);

namespace {

constexpr char kSampleText[] = "text to share";
constexpr char kScreenshot[] = "screenshot.png";

void LogStep(std::string_view step) { DebugClass::DebugNormalMessage("File ==== ", step); }

}  // namespace

void ShareScreenshotPoup::Describe(Description<ShareScreenshotPoup>& type) {
  type.Field("targetRenderer", &ShareScreenshotPoup::targetRenderer)
      .Call("ShareScreenshotNow", &ShareScreenshotPoup::ShareScreenshotNow)
      .Call("ShareTexture", &ShareScreenshotPoup::ShareTexture)
      .Call("ShareTexts", &ShareScreenshotPoup::ShareTexts)
      .Call("Test", &ShareScreenshotPoup::Test);
}

void ShareScreenshotPoup::ShareScreenshotNow() {
  const auto show = [this](const std::string& path) {
    LoadSpriteFromPath(path, {});
    DebugClass::DebugErrorMessage("Share Success");
  };
  Run(NativeShareHelperMethods::ShareScreenShotWithText("s", "ss", {this, show}));
}

void ShareScreenshotPoup::ShareTexture() {
  // This only logs whether the file exists. The load below finds out for itself and reports a
  // missing file.
  LogStep(UserFiles::Exists(kScreenshot) ? "True" : "False");
  const auto share = [](const Picture& picture) {
    LogStep("Success");
    NativeShareHelperMethods::ShareTextureWithText("ss", kSampleText, picture);
  };
  // Because the sharing is in the callback, it needs a readable file, a successful decoding and an
  // assigned `targetRenderer`.
  LoadSpriteFromPath(kScreenshot, {this, share});
}

void ShareScreenshotPoup::ShareTexts() { NativeShareHelperMethods::ShareText("sss", kSampleText); }

void ShareScreenshotPoup::Test() { LoadSpriteFromPath(Concat("Screenshots/", kScreenshot, ".png"), {}); }

void ShareScreenshotPoup::LoadSpriteFromPath(std::string_view path, const Callback<const Picture&>& callback) {
  // The last number in the log tells where a load stopped: 1111 means that the file couldn't be
  // read, 3333 that it couldn't be decoded, and 4444 that no renderer is assigned.
  LogStep("1111");
  const std::optional<std::string> bytes = UserFiles::Read(path);
  if (!bytes) return Log::Error("File not found at: ", path);
  LogStep("2222");
  const std::optional<Picture> picture = Picture::Decode(*bytes);
  LogStep("3333");
  if (!picture) return Log::Error("Failed to load image data.");
  LogStep("4444");
  if (!targetRenderer) return Log::Warning("Target Renderer not assigned.");
  LogStep("5555");
  targetRenderer->SetSprite(Sprite::Of(*picture));
  LogStep("6666");
  // The picture is a local of this method, so a callback that needs it after returning must keep
  // its own copy. ShareScreenshotNow and Test pass an empty callback.
  callback(*picture);
}
