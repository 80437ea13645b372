#include "engine/draw/Atlases.h"

#include <zstd.h>

#include "engine/draw/OpacityGrid.h"
#include "engine/draw/Screen.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/QoiReader.h"
#include "engine/objects/Fault.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"

namespace {

constexpr std::string_view kFolder = "atlases";
constexpr std::string_view kNames = "atlases/names.txt";
constexpr std::string_view kBundlePrefix = "atlases/bundle-";
constexpr Color kUnreadable = Color::Rgb(0xff00ff).WithAlpha(0.5f);

// Returns the QOI picture in the file of a page, which may be compressed. Returns an empty text if the file is broken.
std::string Unpacked(std::string bytes, Vec2 pageSize) {
  if (bytes.starts_with(QoiReader::kSignature)) return bytes;
  // The maximum size of the picture: up to five bytes for a pixel, and a few for the format itself.
  const size_t most = size_t(pageSize.x) * size_t(pageSize.y) * 5 + 64;
  const auto length = ZSTD_getFrameContentSize(bytes.data(), bytes.size());
  if (length > most) return {};
  std::string plain(length, '\0');
  return ZSTD_decompress(plain.data(), plain.size(), bytes.data(), bytes.size()) == length ? plain : std::string();
}

// Reads the pixels of a page when it is to be drawn and isn't in graphics memory.
struct PageSource {
  std::string Bytes() const { return Unpacked(read().value_or(""), size); }
  bool Fits(int width, int height) const { return Vec2(float(width), float(height)) == size; }

  Texture::Rows Take() {
    taken = true;
    if (decoded && Fits(decoded->Width(), decoded->Height())) {
      const auto picture = std::make_shared<Picture>(*std::exchange(decoded, {}));
      return [picture, read = Texture::RowsOf(*picture)](std::span<Pixel> rows) { read(rows); };
    }
    std::optional<QoiReader> reader = QoiReader::Open(Bytes());
    if (reader && !Fits(reader->Width(), reader->Height())) reader.reset();
    return [this, reader = std::move(reader)](std::span<Pixel> rows) mutable {
      if (reader && reader->Read(rows)) return;
      Fault::Report(Concat(file, ": the page of this atlas cannot be read"));
      ContentFiles::OnUnreadable.Raise(file);
      std::ranges::fill(rows, Pixel::Of(kUnreadable));
    };
  }

  std::string file;
  Vec2 size;
  // Reads the file. Also works if the bundle that contains it has been closed meanwhile.
  std::function<std::optional<std::string>()> read;
  std::optional<Picture> decoded;
  bool taken = false;
};

struct Page {
  TexturePtr Open() {
    if (TexturePtr held = texture.lock()) return held;
    const auto made = std::make_shared<PageSource>(PageSource{file, size, ContentFiles::ReaderOf(file)});
    const TexturePtr opened = Texture::Lazy(int(size.x), int(size.y), [made] { return made->Take(); });
    source = made;
    texture = opened;
    return opened;
  }

  std::string file;
  Vec2 size;
  std::weak_ptr<const Texture> texture;
  std::weak_ptr<PageSource> source;
};

// The text of a sprite's "cells", packed into a quarter of the memory. Most sprites are never loaded, so their text is
// never unpacked.
class PackedCells {
 public:
  explicit PackedCells(std::string_view text) : length(text.size()), packed((length + 3) / 4, '\0') {
    for (size_t i = 0; i < length; ++i) packed[i / 4] |= char(std::min(kLetters.find(text[i]), size_t(3)) << i % 4 * 2);
  }

  std::string Text() const {
    std::string text(length, '\0');
    for (size_t i = 0; i < length; ++i) text[i] = kLetters[uint8_t(packed[i / 4]) >> i % 4 * 2 & 3];
    return text;
  }

 private:
  static constexpr std::string_view kLetters = "#+/.";

  size_t length;
  std::string packed;
};

struct Entry {
  std::shared_ptr<Page> page;
  // Lacks the texture and the opacity grid, which are added when the sprite is loaded.
  Sprite sprite;
  PackedCells cells;
  std::string atlas;
};

Vec2 PairOf(const Json::Node& list, size_t first = 0) { return {list[first].Float(), list[first + 1].Float()}; }

Sprite ReadSprite(const Json::Node& node, Vec2 pageSize) {
  const Vec2 perPixel(1 / pageSize.x, 1 / pageSize.y);
  const Vec2 corner = PairOf(node["rect"]);
  const Vec2 leftAndTop = PairOf(node["borders"]);
  const Vec2 rightAndBottom = PairOf(node["borders"], 2);
  Sprite sprite{.name = Strings::Lower(node.Key()),
                .uv = {corner * perPixel, (corner + PairOf(node["rect"], 2)) * perPixel},
                .size = PairOf(node["size"]),
                .borders = {leftAndTop.x, leftAndTop.y, rightAndBottom.x, rightAndBottom.y},
                .tiled = node.Bool("tiled", false),
                .offsetInDrawing = PairOf(node["place"])};
  if (node.Has("pivot")) sprite.pivot = PairOf(node["pivot"]);
  sprite.pixelsPerUnit = node.Float("pixelsPerUnit", sprite.pixelsPerUnit);
  return sprite;
}

// Knows which sprites there are. The game's own atlases are only read when one of their sprites is first needed. Until
// then, their sprites are known from atlases/names.txt, which tools/build-content writes.
class Index : public Tracked {
 public:
  Index() { Assets::OnFileChanged.Add(this, &Index::Forget); }

  bool Has(std::string_view name) {
    FollowFiles();
    return unread.contains(name) || entries.contains(name);
  }

  const Entry* Find(std::string_view name) {
    FollowFiles();
    if (const auto waiting = unread.find(name); waiting != unread.end()) ReadNow(std::string(waiting->second));
    const auto found = entries.find(name);
    return found == entries.end() ? nullptr : &found->second;
  }

  std::vector<std::string> Names() {
    FollowFiles();
    std::vector<std::string> names;
    for (const auto& [name, entry] : entries) names.push_back(name);
    for (const auto& [name, file] : unread) names.push_back(name);
    std::ranges::sort(names);
    return names;
  }

  const StringMap<Entry>& EntriesWith(const std::string& file) {
    FollowFiles();
    ReadNow(file);
    return entries;
  }

 private:
  void FollowFiles() {
    if (version == ContentFiles::Version()) return;
    std::set<std::string> present;
    for (const std::string& file : ContentFiles::List(kFolder, ".json")) present.insert(Strings::Lower(file));
    // Forget the atlases of all bundles, because a bundle may have been replaced by another version of itself.
    for (const std::string& file : std::set(atlases)) {
      if (!present.contains(file) || file.starts_with(kBundlePrefix)) Forget(file);
    }
    std::erase_if(present, [this](const std::string& file) { return atlases.contains(file); });
    if (!present.empty()) NoteNames(present);
    // Read the game's own atlases first, because the first sprite of a name wins over later ones.
    for (const bool bundled : {false, true}) {
      for (const std::string& file : present) {
        if (file.starts_with(kBundlePrefix) == bundled && atlases.insert(file).second) Read(file);
      }
    }
    version = ContentFiles::Version();
  }

  // Takes the names of the sprites in the `wanted` atlases from atlases/names.txt. Each line there has an atlas and its
  // sprites.
  void NoteNames(const std::set<std::string>& wanted) {
    for (const std::string& line : Strings::Split(ContentFiles::Read(kNames).value_or(""), '\n')) {
      const std::vector<std::string> names = Strings::Split(line, '\t');
      if (!wanted.contains(names.front())) continue;
      atlases.insert(names.front());
      for (size_t i = 1; i < names.size(); ++i) unread.try_emplace(names[i], names.front());
    }
  }

  void ReadNow(const std::string& file) {
    if (std::erase_if(unread, [&](const auto& entry) { return entry.second == file; }) > 0) Read(file);
  }

  void Forget(const std::string& file) {
    const auto isIts = [&](const auto& entry) { return entry.second == file || file == kNames; };
    for (const auto& entry : unread) {
      if (isIts(entry)) atlases.erase(entry.second);
    }
    const bool wasUnread = std::erase_if(unread, isIts) > 0;
    if (!wasUnread && atlases.erase(file) == 0) return;
    std::erase_if(entries, [&](const auto& entry) { return entry.second.atlas == file; });
    version.reset();
  }

  void Read(const std::string& file) {
    const Json::Node atlas = ContentFiles::ReadJson(file);
    std::vector<std::shared_ptr<Page>> pages;
    for (const Json::Node& page : atlas["pages"]) {
      const Vec2 size = PairOf(page["size"]);
      const bool possible = std::min(size.x, size.y) >= 1 && std::max(size.x, size.y) <= Picture::kLongestSide;
      pages.push_back(possible ? std::make_shared<Page>(Page{page.Text("file", ""), size}) : nullptr);
    }
    for (const Json::Node& node : atlas["sprites"]) {
      const size_t page = node.Int("page", 0);
      const Sprite sprite = page < pages.size() && pages[page] ? ReadSprite(node, pages[page]->size) : Sprite();
      if (sprite.size.x > 0 && sprite.size.y > 0 && sprite.pixelsPerUnit > 0) {
        if (unread.contains(sprite.name)) continue;
        entries.try_emplace(sprite.name, Entry{pages[page], sprite, PackedCells(node.Text("cells", "")), file});
      } else {
        Fault::Report(Concat(node.File(), ":", node.Line(), ": ", node.Key(), ": a sprite needs a page and a size"));
      }
    }
  }

  std::optional<int> version;
  std::set<std::string> atlases;
  StringMap<Entry> entries;
  // Leads from a sprite to the file of its atlas. Only has sprites whose atlas hasn't been read yet.
  StringMap<std::string> unread;
};

PerApp<Index> known;

}  // namespace

bool Atlases::Has(const std::string& name) { return known->Has(name); }

SpritePtr Atlases::Load(const std::string& name) {
  const Entry* const entry = known->Find(name);
  if (!entry) return nullptr;
  const auto sprite = std::make_shared<Sprite>(entry->sprite);
  sprite->texture = entry->page->Open();
  sprite->opacityGrid = OpacityGrid::Read(entry->cells.Text());
  return sprite;
}

Picture Atlases::PictureOf(const std::string& name) {
  const Entry* const entry = known->Find(name);
  if (!entry) return {};
  const Page& from = *entry->page;
  const PageSource source{from.file, from.size, ContentFiles::ReaderOf(from.file)};
  const std::optional<Picture> page = Picture::Decode(source.Bytes());
  if (!page) return {};
  const Vec2 corner = entry->sprite.uv.min * from.size;
  const Vec2 size = entry->sprite.uv.Size() * from.size;
  return page->Part(int(std::lround(corner.x)), int(std::lround(corner.y)), int(std::lround(size.x)),
                    int(std::lround(size.y)));
}

std::vector<std::string> Atlases::Names() { return known->Names(); }

std::vector<std::string> Atlases::OneSpriteOfEachPage(const std::string& group) {
  const std::string file = Concat(kFolder, "/", group, ".json");
  std::map<std::string, std::string> byPage;
  for (const auto& [name, entry] : known->EntriesWith(file)) {
    if (entry.atlas == file) byPage.try_emplace(entry.page->file, name);
  }
  std::vector<std::string> names;
  for (const auto& [page, name] : byPage) names.push_back(name);
  return names;
}

void Atlases::Prepare(const std::string& name, std::function<void()> ready) {
  const Entry* const entry = known->Find(name);
  if (!entry || !Screen::IsStarted()) return Workers::RunLater(std::move(ready));
  const TexturePtr texture = entry->page->Open();
  const std::shared_ptr<PageSource> source = entry->page->source.lock();
  if (source->taken || source->decoded) return Workers::RunLater(std::move(ready));

  const auto picture = std::make_shared<std::optional<Picture>>();
  const auto keep = [texture, source, picture, ready = std::move(ready)] {
    if (!source->taken) source->decoded = std::move(*picture);
    ready();
  };
  Workers::Run([source, picture] { *picture = Picture::Decode(source->Bytes()); }, keep);
}
