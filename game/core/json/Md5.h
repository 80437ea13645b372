#pragma once

#include "engine/files/Crypto.h"

namespace Md5 {

// Returns 32 hexadecimal digits in lower case.
inline std::string GetMd5Hash(std::string_view bytes) { return Crypto::Hex(Crypto::Md5(bytes)); }

}  // namespace Md5
