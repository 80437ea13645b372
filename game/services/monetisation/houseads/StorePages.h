#pragma once

#include <string_view>

// The pages of our other games. Their ids come from downloaded lists.
namespace StorePages {

bool IsAppleDevice();
// In the store of this device.
void Open(std::string_view androidPackage, std::string_view appleId);

}  // namespace StorePages
