#pragma once

#include <string>

#include "engine/objects/Callback.h"

class Picture;
class Routine;

// Opens the device's sharing sheet. An empty subject or text is left out; files lie in the data folder.
namespace NativeShareHelperMethods {

void ShareText(std::string subject, std::string text);
void ShareFileWithText(std::string subject, std::string text, std::string filePath);
// Throws std::runtime_error when the picture cannot be written.
void ShareTextureWithText(std::string subject, std::string text, const Picture& texture);
// Not started. `done` hears the file; when none could be made, nothing is shared and it hears the empty text.
Routine ShareScreenShotWithText(std::string subject, std::string text, Callback<const std::string&> done = {});

}  // namespace NativeShareHelperMethods

namespace NativeReviewHelperMethods {

// Ratings are asked for by the game's own popup, so this asks for none.
inline void RequestReview() {}

}  // namespace NativeReviewHelperMethods
