/*
 * Hands texts and pictures to the device's window for sharing. The functions for texts, textures
 * and screenshots all end in ShareFileWithText. Pictures must first become files in the data
 * folder, because only a path is passed on.
 */
#include "game/core/shelf/NativeShareHelperMethods.h"

#include <stdexcept>

#include "engine/device/Sharing.h"
#include "engine/device/System.h"
#include "engine/files/Picture.h"
#include "engine/files/UserFiles.h"
#include "engine/time/Routine.h"

namespace {

// The names are fixed, so a new picture replaces the previous one.
constexpr char kPictureFile[] = "image.png";
constexpr char kScreenshotFile[] = "screenshot.png";

}  // namespace

namespace NativeShareHelperMethods {

void ShareText(std::string subject, std::string text) { ShareFileWithText(std::move(subject), std::move(text), {}); }

void ShareFileWithText(std::string subject, std::string text, std::string filePath) {
  Sharing::Current().Share({std::move(subject), std::move(text), std::move(filePath)});
}

void ShareTextureWithText(std::string subject, std::string text, const Picture& texture) {
  if (!UserFiles::Write(kPictureFile, texture.ToPng())) throw std::runtime_error("cannot write the picture to share");
  ShareFileWithText(std::move(subject), std::move(text), kPictureFile);
}

// The texts are passed by value, because the routine goes on after its caller's variables may be
// gone.
Routine ShareScreenShotWithText(std::string subject, std::string text, Callback<const std::string&> done) {
  co_await EndOfFrame();
  // Without this, a failed screenshot would leave the previous one in the folder.
  UserFiles::Delete(kScreenshotFile);
  const bool isSaved = System::Current().SaveScreenshot(kScreenshotFile);
  if (isSaved) ShareFileWithText(subject, text, kScreenshotFile);
  done(isSaved ? kScreenshotFile : "");
}

}  // namespace NativeShareHelperMethods
