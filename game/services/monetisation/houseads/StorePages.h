#pragma once

#include <string_view>

// Opens the app store's pages of our other games. Their ids come from downloaded lists, so they are escaped.
namespace StorePages {

bool IsAppleDevice();
// Opens the page in the app store of this device's platform.
void Open(std::string_view androidPackage, std::string_view appleId);

}  // namespace StorePages
