#pragma once

#include <optional>
#include <string_view>

#include "engine/files/Picture.h"

// The format of the atlas pages (qoiformat.org), which decodes several times faster than PNG. Debian 12 has no library
// for it. Callers use Picture::Decode.
namespace Qoi {

inline constexpr std::string_view kSignature = "qoif";

std::optional<Picture> Decode(std::string_view bytes);

}  // namespace Qoi
