#pragma once

#include "engine/files/Digest.h"

namespace Md5 {

// 32 hexadecimal digits in lower case.
inline std::string GetMd5Hash(std::string_view bytes) { return Digest::Hex(Digest::Md5(bytes)); }

}  // namespace Md5
