#pragma once

#include <string>

// The country whose way of writing numbers and dates the game uses. This is the device's region, unless the game is set
// to a language that the device doesn't use.
namespace Region {

const std::string& Current();
// Takes an ISO code, such as "DE". An empty one means the device's region.
void Change(std::string code);

}  // namespace Region
