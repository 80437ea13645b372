/*
 * Turns the list of layer names into numbers that can be compared. The list is read when Layers is
 * created and again when its file changes. Sorting components store their rank, so the ones found
 * in the scenes look theirs up again after a change.
 */
#include "engine/draw/SortingLayers.h"

#include <charconv>

#include "engine/draw/Sorting.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::string_view kFile = "settings/layers.json";
// The distance between the ranks of neighbouring entries. NumberIn reads at most 65535, so a
// numbered layer can't reach the next entry.
constexpr int kNumbersInPattern = 1 << 16;

// Returns the number of a layer in a pattern: 12 for "Floor12" in "Floor*". A pattern without "*" matches only its own
// name, with number 0. Returns nothing if the name doesn't match.
std::optional<int> NumberIn(std::string_view pattern, std::string_view name) {
  if (!pattern.ends_with('*')) return Strings::EqualIgnoringCase(pattern, name) ? std::optional(0) : std::nullopt;
  pattern.remove_suffix(1);
  if (!Strings::EqualIgnoringCase(pattern, name.substr(0, pattern.size()))) return std::nullopt;
  uint16_t number = 0;
  const char* const end = name.data() + name.size();
  const auto [rest, error] = std::from_chars(name.data() + pattern.size(), end, number);
  // Digits must follow the prefix up to the end: "Floor" and "Floor12b" don't match "Floor*", and
  // 65536 is out of range.
  return error == std::errc() && rest == end ? std::optional<int>(number) : std::nullopt;
}

struct Layers : Tracked {
  Layers() {
    Read();
    Assets::OnFileChanged.Add(this, &Layers::Follow);
  }

  void Follow(const std::string& changedFile) {
    if (changedFile != kFile) return;
    Read();
    for (Sorting* const sorting : Scenes::FindAll<Sorting>(true)) sorting->SetLayer(sorting->Layer());
  }

  void Read() {
    names.clear();
    for (const Json::Node& name : ContentFiles::ReadJson(kFile)) names.push_back(name.Text());
    // An unlisted default goes behind all other layers. This also ensures that the next line finds
    // a rank.
    if (!Rank(SortingLayers::kDefault)) names.emplace(names.begin(), SortingLayers::kDefault);
    defaultRank = *Rank(SortingLayers::kDefault);
  }

  std::optional<int> Rank(std::string_view name) const {
    // The first matching entry wins. With "Default" and "Floor*" listed, "Floor12" gets 1 * 65536
    // + 12 = 65548.
    for (size_t i = 0; i < names.size(); ++i) {
      if (const std::optional<int> number = NumberIn(names[i], name)) return int(i) * kNumbersInPattern + *number;
    }
    return std::nullopt;
  }

  std::vector<std::string> names;
  int defaultRank = 0;
};

PerApp<Layers> layers;

}  // namespace

std::optional<int> SortingLayers::Rank(std::string_view name) { return layers->Rank(name); }

int SortingLayers::DefaultRank() { return layers->defaultRank; }

const std::vector<std::string>& SortingLayers::Names() { return layers->names; }
