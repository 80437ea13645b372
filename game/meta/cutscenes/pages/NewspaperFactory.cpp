#include "game/meta/cutscenes/pages/NewspaperFactory.h"

#include <charconv>

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"

namespace {

constexpr int kTickBits = 62;

// Reads a time that is saved as one number. The lower 62 bits are the ticks, the two bits above them are the kind of
// time. For a local time the ticks are in UTC.
std::optional<DateTime> ReadBinaryDate(std::string_view text) {
  int64_t binary = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), binary);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  const uint64_t kind = uint64_t(binary) >> kTickBits;
  const int64_t ticks = binary & ((int64_t(1) << kTickBits) - 1);
  const DateTime moment = DateTime::FromTicks(ticks, kind == 0 ? DateTime::Kind::Unspecified : DateTime::Kind::Utc);
  return kind > 1 ? moment.ToLocal() : moment;
}

}  // namespace

Newspaper NewspaperFactory::Create(const NewspaperData& data) {
  return {.Layout = data.Layout,
          .Title = data.Title,
          .Text = data.Text,
          .SpriteName = Concat("NewspaperArticles_", data.Id),
          .EpisodeNo = data.EpisodeNo,
          .Order = data.Order,
          .BundleName = data.Thumbnail.BundleName,
          .AtlasName = data.Thumbnail.AtlasName,
          .Rewards = data.Rewards,
          .Sprite = nullptr,
          .CreationTime = GameUtilities::Now()};
}

std::optional<Newspaper> NewspaperFactory::Create(const KovrinNewspaperData& data) {
  const std::optional<DateTime> created = ReadBinaryDate(data.CreationTime);
  if (!created) return std::nullopt;
  Newspaper newspaper;
  newspaper.Layout = NewspaperLayout(data.NewspaperLayout);
  newspaper.Title = data.Title;
  newspaper.Text = data.Text;
  newspaper.SpriteName = data.SpriteName;
  newspaper.Rewards = data.Rewards;
  newspaper.CreationTime = *created;
  return newspaper;
}
