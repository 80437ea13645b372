#pragma once

#include <string>
#include <string_view>

// The hash that stands for a player's password everywhere but on the device where it was typed. A thief who has the
// hash can only try one password after the other. Each attempt costs about a third of a second of processor time and 32
// MB. Safe to call on every thread.
namespace PasswordHash {

std::string Make(std::string_view password, std::string_view salt);
// Returns whether `text` has the form of such a hash.
bool IsPlausible(std::string_view text);

}  // namespace PasswordHash
