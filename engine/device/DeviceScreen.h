#pragma once

#include <string_view>

#include "engine/device/DeviceCard.h"

// What the stand-ins draw on: a canvas with a camera of its own, over every scene.
namespace DeviceScreen {

// From back to front.
enum class Layer { Banners, Cards, Toasts };

// None when the template is missing.
DeviceCard* Show(std::string_view path, Layer layer);
// Slides in from the top once the one before has gone, and goes by itself. With `pressed` it can be pressed.
void Toast(std::string_view title, std::string_view text, std::string_view icon, Callback<> pressed = {});
float PixelsPerUnit();

}  // namespace DeviceScreen
