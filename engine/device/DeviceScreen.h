#pragma once

#include <string_view>

#include "engine/device/DeviceCard.h"

// Shows the cards, banners and toasts of the desktop's stand-ins. Their canvas has its own camera and lies over every
// scene.
namespace DeviceScreen {

// From back to front.
enum class Layer { Banners, Cards, Toasts };

// Creates a card from a template, such as "device/purchase". Returns null if the template is missing.
DeviceCard* Show(std::string_view path, Layer layer);
// Shows a short message that slides in from the top and disappears by itself. If another one is shown, it waits for
// that. `pressed` runs when the player presses the message.
void Toast(std::string_view title, std::string_view text, std::string_view icon, Callback<> pressed = {});
float PixelsPerUnit();

}  // namespace DeviceScreen
