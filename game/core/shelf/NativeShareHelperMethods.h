#pragma once

#include <string>

#include "engine/objects/Callback.h"

class Picture;
class Routine;

// Opens the device's window for sharing. An empty subject or text is left out. File paths are relative to the data
// folder.
namespace NativeShareHelperMethods {

void ShareText(std::string subject, std::string text);
void ShareFileWithText(std::string subject, std::string text, std::string filePath);
// Throws std::runtime_error if it can't write the picture to a file.
void ShareTextureWithText(std::string subject, std::string text, const Picture& texture);
// Shares a picture of the screen. Run or await the returned routine. `done` gets the name of the picture's file. If
// there is no picture, it gets an empty text, and nothing is shared.
Routine ShareScreenShotWithText(std::string subject, std::string text, Callback<const std::string&> done = {});

}  // namespace NativeShareHelperMethods

namespace NativeReviewHelperMethods {

// Does nothing, because the game asks for ratings in its own popup.
inline void RequestReview() {}

}  // namespace NativeReviewHelperMethods
