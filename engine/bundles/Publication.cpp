#include "engine/bundles/Publication.h"

#include <algorithm>

#include "engine/files/Digest.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"

void Publication::File::Describe(Description<File>& type) {
  type.Field("was", &File::was).Field("now", &File::now).Field("length", &File::length);
}

std::optional<Publication> Publication::Read(std::string_view text) {
  std::optional<Publication> publication = Json::Read<Publication>(text);
  const auto isSound = [](const auto& entry) {
    const auto& [name, file] = entry;
    return !name.empty() && StaysInFolder(name) && IsDigest(file.now) && file.length >= 0;
  };
  if (publication && !std::ranges::all_of(publication->files, isSound)) publication.reset();
  return publication;
}

std::string Publication::DigestOf(std::string_view bytes) { return Digest::Hex(Digest::Sha256(bytes)); }

bool Publication::IsDigest(std::string_view text) {
  constexpr size_t kLength = 64;
  return text.size() == kLength && text.find_first_not_of("0123456789abcdef") == text.npos;
}
