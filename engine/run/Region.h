#pragma once

#include <string>

// The country in whose way labels write numbers and dates: the device's own, until another is set because the game
// speaks a language that the device does not.
namespace Region {

const std::string& Current();
// An ISO code, as in "DE"; an empty one is the device's.
void Change(std::string code);

}  // namespace Region
