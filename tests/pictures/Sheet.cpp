/*
 * Lays out pictures and captions as objects of the game's own engine, and saves a capture of the
 * screen as the sheet. Both public functions end in DrawSheet, which opens an App with a screen as
 * large as the sheet, has a callback fill it, runs one step and captures the result.
 * Sheet::DrawAll spreads its tiles over several sheets and draws each in a child process, while
 * Sheet::Draw opens its App in the calling process.
 */
#include "tests/pictures/Sheet.h"

#include <cstdio>
#include <functional>

#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "tests/support/ChildProcess.h"

namespace {

constexpr int kColumns = 3;
// Four full rows of kColumns.
constexpr size_t kTilesOnSheet = 12;
constexpr int kTileWidth = 720;
constexpr int kGap = 12;
constexpr int kCaptionHeight = 40;
constexpr float kCaptionSize = 26;
constexpr float kHeadingHeight = 130;
constexpr float kStoryWidth = 480;
constexpr float kIconSize = 130;
constexpr float kTitleHeight = 64;
constexpr float kTitleSize = 36;
constexpr float kStorySize = 29;
constexpr Color kTitleColor = Color::Rgb(0xFFD45A);
constexpr Color kGround = Color::Rgb(0x2A1340);
constexpr Color kAlarm = Color::Rgb(0xFF6A7E);

// Anchor and pivot are both the upper left corner, where y is 1 because it grows upwards. Callers
// count downwards from the top, hence the minus: {12, 130} becomes the position (12, -130).
template <class T>
T& Place(GameObject& sheet, Vec2 fromTopLeft, Vec2 size) {
  GameObject& object = GameObject::Create("tile", &sheet);
  Rect& rect = object.Add<Rect>();
  rect.SetAnchor({0, 1});
  rect.SetPivot({0, 1});
  rect.SetAnchoredPosition({fromTopLeft.x, -fromTopLeft.y});
  rect.SetSize(size);
  return object.Add<T>();
}

// Stretches the picture to `size` without keeping its proportions. If the file can't be decoded,
// nothing is placed and the ground shows through, so one missing picture doesn't stop the sheet.
void AddPicture(GameObject& sheet, const std::filesystem::path& file, Vec2 corner, Vec2 size) {
  if (const std::optional<Picture> picture = Picture::Decode(ReadWholeFile(file).value_or("")))
    Place<Image>(sheet, corner, size).SetSprite(Sprite::Of(picture->Resized(int(size.x), int(size.y))));
}

Text& AddText(GameObject& sheet, std::string_view words, Vec2 corner, Vec2 size, float height, Color color) {
  Text& text = Place<Text>(sheet, corner, size);
  text.SetPlain(words);
  text.SetSize(height);
  text.SetColor(color);
  return text;
}

// The caption lies below the picture, in the kCaptionHeight that DrawTiles adds to each row. With
// two blemishes it reads "name (2 to mend)" in the alarm colour.
void AddTile(GameObject& sheet, const Sheet::Tile& tile, Vec2 corner, float height) {
  AddPicture(sheet, tile.picture, corner, {kTileWidth, height});
  AddText(sheet, tile.blemishes == 0 ? tile.name : Concat(tile.name, " (", tile.blemishes, " to mend)"),
          corner + Vec2(0, height), {kTileWidth, kCaptionHeight}, kCaptionSize,
          tile.blemishes == 0 ? Color::White() : kAlarm);
}

void AddStrip(GameObject& sheet, const Sheet::Strip& strip, Vec2 corner, Vec2 size) {
  // Centres the icons as a group above the story: one starts at (480 - 130) / 2 = 175, two start
  // at (480 - 260) / 2 = 110.
  Vec2 iconCorner = corner + Vec2((kStoryWidth - kIconSize * float(strip.icons.size())) / 2, kGap);
  for (const std::string_view sprite : strip.icons) {
    Image& icon = Place<Image>(sheet, iconCorner, {kIconSize, kIconSize});
    icon.SetSprite(sprite);
    icon.SetMode(Image::Mode::KeepAspect);
    iconCorner.x += kIconSize;
  }
  constexpr float kTitleTop = kGap + kIconSize;
  constexpr float kStoryTop = kTitleTop + kTitleHeight;
  AddText(sheet, strip.title, corner + Vec2(0, kTitleTop), {kStoryWidth, kTitleHeight}, kTitleSize, kTitleColor);
  // The text gets what is left below the title. In a strip 384 high that is 384 - 206 - 12 = 166.
  AddText(sheet, strip.text, corner + Vec2(0, kStoryTop), {kStoryWidth, size.y - kStoryTop - kGap}, kStorySize,
          Color::White())
      .SetWrap(true);
  AddPicture(sheet, strip.picture, corner + Vec2(kStoryWidth + kGap, 0), size);
}

// Needs a process in which no other App is running, since it opens one. `fill` is called once,
// while that App is open.
bool DrawSheet(Vec2 size, const std::filesystem::path& file, const std::function<void(GameObject&)>& fill) {
  const TempFolder data;
  Setup setup{.content = Setup::GameContent(), .dataFolder = data.Path()};
  // Screen and canvas get the same size, so one unit of the layout is one pixel of the file.
  setup.device.width = int(size.x);
  setup.device.height = int(size.y);
  App app(setup);

  GameObject& sheet = GameObject::Create("sheet");
  sheet.Add<Canvas>().SetReference(size);
  // Placed before everything else, so that the tiles and texts lie on top of it.
  Place<Image>(sheet, {}, size).SetColor(kGround);
  fill(sheet);
  // The objects get onto the screen only when a frame runs, so the capture has to come after this
  // step.
  app.Step();
  const Picture picture = Screen::Capture();
  return !picture.IsEmpty() && picture.SavePng(file);
}

bool DrawTiles(std::span<const Sheet::Tile> tiles, const Device& device, const std::filesystem::path& file) {
  // Keeps the proportions of the device, rounded down: a screen of 2000 by 1000 gives tiles of 720
  // by 360.
  const int tileHeight = kTileWidth * device.height / device.width;
  const Vec2 step(kTileWidth + kGap, float(tileHeight + kCaptionHeight + kGap));
  const auto cornerOf = [&](int column, int row) { return Vec2(kGap, kGap) + step * Vec2(float(column), float(row)); };
  const int count = int(tiles.size());
  // The corner of the tile that would come after the last column and row is also the size of the
  // sheet, with the gap at the edge included. Four tiles take three columns and (4 + 2) / 3 = 2
  // rows, so the width is 12 + 3 * 732 = 2208.
  const Vec2 size = cornerOf(std::min(count, kColumns), (count + kColumns - 1) / kColumns);
  return DrawSheet(size, file, [&](GameObject& sheet) {
    for (int i = 0; i < count; ++i) AddTile(sheet, tiles[i], cornerOf(i % kColumns, i / kColumns), float(tileHeight));
  });
}

}  // namespace

// 25 tiles make sheets of 12, 12 and 1. A sheet that fails doesn't keep the later ones from being
// drawn. Without tiles nothing is drawn, and the result is true.
bool Sheet::DrawAll(std::span<const Tile> tiles, const Device& device, const std::string& stem) {
  bool areAllDrawn = true;
  for (size_t first = 0; first < tiles.size(); first += kTilesOnSheet) {
    const std::filesystem::path file = Concat(stem, "-", first / kTilesOnSheet + 1, ".png");
    const auto some = tiles.subspan(first, std::min(kTilesOnSheet, tiles.size() - first));
    const bool isDrawn = ChildProcess([&] { return DrawTiles(some, device, file) ? 0 : 1; }).Wait() == 0;
    std::printf("%s %s\n", isDrawn ? "drawn:" : "not drawn:", file.c_str());
    // Shows the name as soon as the sheet is done, even where the output is buffered.
    std::fflush(stdout);
    areAllDrawn = areAllDrawn && isDrawn;
  }
  return areAllDrawn;
}

bool Sheet::Draw(std::string_view heading, std::span<const Strip> strips, Vec2 stripSize,
                 const std::filesystem::path& file) {
  // The top of the row after the last is also the height of the sheet: two strips of 384 give 130
  // + 2 * (384 + 12) = 922.
  const auto topOf = [&](size_t row) { return kHeadingHeight + float(row) * (stripSize.y + kGap); };
  const float width = kGap + kStoryWidth + kGap + stripSize.x + kGap;
  return DrawSheet({width, topOf(strips.size())}, file, [&](GameObject& sheet) {
    AddText(sheet, heading, {}, {width, kHeadingHeight}, kTitleSize, Color::White()).SetWrap(true);
    for (size_t i = 0; i < strips.size(); ++i) AddStrip(sheet, strips[i], {kGap, topOf(i)}, stripSize);
  });
}
