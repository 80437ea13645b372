#pragma once

#include <optional>

#include "game/meta/cutscenes/pages/Newspaper.h"

namespace NewspaperFactory {

Newspaper Create(const NewspaperData& data);
// Returns nothing if the page's CreationTime isn't a number.
std::optional<Newspaper> Create(const KovrinNewspaperData& data);
inline std::optional<Newspaper> Create(const KovrinNewspaperMessage& data) { return Create(data.FluxNewspaperData); }

}  // namespace NewspaperFactory
