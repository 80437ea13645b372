#pragma once

#include <string>
#include <string_view>

// What stands for a password outside the device on which it was typed. Whoever gets hold of it would have to try all
// passwords, and each takes a third of a second of one processor, and 32 MB. For every thread.
namespace PasswordHash {

std::string Make(std::string_view password, std::string_view salt);
// Whether it could be one.
bool IsPlausible(std::string_view text);

}  // namespace PasswordHash
