/*
 * Plays power-ups, pairs and tools in the running game and puts pictures of their effects on one
 * sheet. DrawPowerUpSheet picks the rows of the table whose titles match, has a child process play
 * them and save one strip of pictures per row, and hands the strips to Sheet::Draw. The rows share
 * one Game in that child, but each gets a new Board. The strips go from the child to the parent as
 * PNG files, so their temporary folder has to last until the sheet is drawn.
 */
#include "tests/pictures/PowerUpSheet.h"

#include <cstdio>

#include "engine/draw/Screen.h"
#include "engine/files/Picture.h"
#include "engine/files/TempFolder.h"
#include "engine/objects/Strings.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/Match3BoosterType.h"
#include "tests/driver/BoardPlay.h"
#include "tests/pictures/Sheet.h"
#include "tests/support/ChildProcess.h"

namespace {

constexpr int kTile = 384;
constexpr int kGap = 8;
constexpr int kMoments = 5;
// The last picture has no gap after it: 5 * (384 + 8) - 8 = 1952 pixels.
constexpr int kStripWidth = kMoments * (kTile + kGap) - kGap;
// The centre of the nine by nine board, counted from 0. It must stay the square of the "1" in
// kBoard, with the "2" directly to its left, because Row::Start acts on these two squares.
constexpr SquarePos kMiddle{4, 4};

constexpr char kHeading[] =
    "Swap two neighbouring sweets to line up three of a kind. Bigger matches leave a special sweet behind.\n"
    "Read each row from left to right: first the board before the move, with the action about to start in its middle.";

// "1" becomes the row's middle item and "2" its partner. The three X are the crates that the goal
// in Photograph counts, so a change in their number has to be made there too.
constexpr char kBoard[] = R"(? ? ? ? ? ? ? ? ?
                             ? X ? ? ? ? ? ? ?
                             ? ? ? ? ? ? ? X ?
                             ? ? ? ? ? ? ? ? ?
                             ? ? ? 2 1 ? ? ? ?
                             ? ? ? ? ? ? ? ? ?
                             ? ? ? ? ? ? ? ? ?
                             ? ? ? ? ? ? X ? ?
                             ? ? ? ? ? ? ? ? ?)";

// A power-up or tool: its word in a LevelPicture, and its sprite.
struct Item {
  // Tools have "?" here, the same word as the squares around them: a tool comes from outside the
  // board and needs no square of its own.
  const char* word;
  std::string_view icon;
  Match3BoosterType tool = Match3BoosterType::None;
};

constexpr Item kNothing{"?", ""};
constexpr Item kRocket{"H", "power/rocket-h"};
constexpr Item kUpright{"V", "power/rocket-v"};
constexpr Item kBomb{"B", "power/bomb"};
constexpr Item kPropeller{"P", "power/propeller"};
constexpr Item kBall{"M", "power/multicolour"};
constexpr Item kMallet{"?", "tool/mallet", Match3BoosterType::Mallet};
constexpr Item kWand{"?", "tool/wand", Match3BoosterType::MagicWand};
constexpr Item kBow{"?", "icon/bow-and-arrow", Match3BoosterType::CrossBooster};
constexpr Item kCracker{"?", "tool/cracker", Match3BoosterType::BombBooster};

struct Row {
  // kNothing is the item without an icon, so an empty icon means that there is no partner.
  bool IsPair() const { return !partner.icon.empty(); }

  // The tool has to be checked first: a tool's row has no partner either, and would otherwise end
  // in the double click meant for a single power-up. For a pair, the partner on the left is
  // swapped to the right, into the middle.
  void Start() const {
    if (middle.tool != Match3BoosterType::None) return MyMatch3BoosterManager::Instance->UseOn(middle.tool, kMiddle);
    if (IsPair()) {
      Match3UserControls::Instance->OnSwap(kMiddle + SquarePos::Left, SquarePos::Right);
    } else {
      Match3UserControls::Instance->OnDoubleClick(kMiddle);
    }
  }

  // DrawPowerUpSheet looks for the wanted name in here, ignoring case.
  std::string_view title;
  Item middle;
  Item partner;
  // When the pictures are taken, in seconds after the start. One more is taken before the start.
  double moments[kMoments - 1];
  std::string_view text;
};

// clang-format off
constexpr Row kRows[] = {
    {"Rocket", kRocket, kNothing, {0.12, 0.18, 0.24, 0.42},
     "Made by four in a line. Tap it, and it clears its whole row."},
    {"Upright rocket", kUpright, kNothing, {0.1, 0.17, 0.24, 0.38},
     "Made by four in a line. Tap it, and it clears its whole column."},
    {"Bomb", kBomb, kNothing, {0.04, 0.17, 0.3, 0.55},
     "Made by five in an L or a T. Tap it, and it blasts everything within two squares."},
    {"Propeller", kPropeller, kNothing, {0.18, 0.45, 0.75, 1.05},
     "Made by four in a square. Tap it: it clears its neighbours and flies to something you need, here a crate."},
    {"Rainbow ball", kBall, kNothing, {0.3, 0.85, 1.4, 2.05},
     "Made by five in a line. It clears one whole colour: the one you swap it with, or at a tap the commonest."},
    {"Rocket + rocket", kRocket, kUpright, {0.4, 0.65, 0.9, 1.05},
     "Swap them together to clear a row and a column."},
    {"Bomb + rocket", kBomb, kRocket, {0.45, 0.8, 1.12, 1.42},
     "Swap them together to clear three rows and three columns."},
    {"Bomb + bomb", kBomb, kBomb, {0.45, 0.95, 1.28, 1.55},
     "Swap them together for a blast that reaches twice as far."},
    {"Propeller + rocket", kPropeller, kRocket, {0.42, 0.75, 1.15, 1.3},
     "Swap them together: the propeller carries the rocket to its target and fires it there."},
    {"Propeller + bomb", kPropeller, kBomb, {0.42, 0.75, 1.2, 1.4},
     "Swap them together: the propeller carries the bomb to its target and drops it there."},
    {"Propeller + propeller", kPropeller, kPropeller, {0.45, 0.8, 1.3, 1.65},
     "Swap them together, and three propellers fly off to what you need."},
    {"Rainbow ball + rocket", kBall, kRocket, {1, 1.9, 2.4, 2.8},
     "Swap them together: all sweets of one colour turn into rockets and fire."},
    {"Rainbow ball + bomb", kBall, kBomb, {1, 1.9, 2.4, 2.8},
     "Swap them together: all sweets of one colour turn into bombs and go off."},
    {"Rainbow ball + propeller", kBall, kPropeller, {1, 1.9, 2.6, 3.2},
     "Swap them together: all sweets of one colour turn into propellers and take off."},
    {"Two rainbow balls", kBall, kBall, {0.5, 1.1, 1.42, 1.95},
     "Swap them together to hit every square of the board."},
    {"Tool: mallet", kMallet, kNothing, {0.3, 0.46, 0.55, 0.7},
     "Pick it beside the board and tap a square to smash it. Tools cost no move."},
    {"Tool: magic wand", kWand, kNothing, {0.3, 0.52, 0.7, 0.98},
     "Pick it and tap a sweet to clear all of that colour."},
    {"Tool: cross shot", kBow, kNothing, {0.35, 0.56, 0.66, 0.8},
     "Pick it and tap a sweet to clear its row and its column."},
    {"Tool: firecracker", kCracker, kNothing, {0.3, 0.52, 0.72, 0.9},
     "Pick it and tap a sweet to blast everything within three squares."},
};
// clang-format on

Picture BoardPicture() {
  // Cuts a square as high as the screen out of its middle. On a screen of 2000 by 1000 the square
  // starts at x = (2000 - 1000) / 2 = 500.
  const Picture screen = Screen::Capture();
  const int side = screen.Height();
  return screen.Part((screen.Width() - side) / 2, 0, side, side).Resized(kTile, kTile);
}

// Sets up a board for the row, starts the action and pastes the pictures side by side into one
// strip. A single power-up has the partner word "?", so its left square is like the ones around
// it.
Picture Photograph(Game& game, const Row& row) {
  Board board(game, LevelPicture(kBoard)
                        .Legend("1", row.middle.word)
                        .Legend("2", row.partner.word)
                        .Legend("X", "SimpleBox2")
                        .Goal(Match3TargetItemEnum::SimpleBox, 3)
                        .Goal(Match3TargetItemEnum::OrangeColor, 1)
                        .Refilled());
  // Gives the new board a second of game time before the first picture, which has to show it
  // before the move.
  game.Advance(1);
  Picture strip(kStripWidth, kTile, Color().WithAlpha(0));
  strip.Paste(BoardPicture(), 0, 0);
  row.Start();
  for (int i = 0; i + 1 < kMoments; ++i) {
    // The moments count from the start, but Advance takes the time to add. For the plain rocket,
    // 0.12, 0.18, 0.24 and 0.42 become steps of 0.12, 0.06, 0.06 and 0.18. The moments of a row
    // must therefore ascend.
    game.Advance(row.moments[i] - (i > 0 ? row.moments[i - 1] : 0));
    // Place 0 holds the picture from before the start, so these go to x = 392, 784, 1176 and 1568.
    strip.Paste(BoardPicture(), (i + 1) * (kTile + kGap), 0);
  }
  // The next row is played in the same game, so what this one has set off must be over first.
  board.Settle();
  return strip;
}

// Runs in the child process. Entry i of `strips` names the file for entry i of `rows`, so both
// must have the same order and length.
bool PhotographAll(std::span<const Row> rows, std::span<const Sheet::Strip> strips) {
  // Declared before the game, so that it is destroyed after it and the game has its data folder to
  // the end.
  const TempFolder data;
  Game game({.data = data.Path(), .device = *Device::Named("phone"), .open = SceneNames::kLevel});
  for (size_t i = 0; i < rows.size(); ++i) {
    if (!Photograph(game, rows[i]).SavePng(strips[i].picture)) return false;
  }
  // Faults are collected in this process, so they have to be turned into the result here for the
  // parent to learn of them.
  return Fault::Take().empty();
}

}  // namespace

bool DrawPowerUpSheet(std::string_view name, const std::filesystem::path& file) {
  std::vector<Row> rows(std::begin(kRows), std::end(kRows));
  // "BOMB" keeps "Bomb", "Bomb + rocket" and others. An empty name is found in every title and so
  // keeps the whole table.
  std::erase_if(rows,
                [&](const Row& row) { return Strings::Lower(row.title).find(Strings::Lower(name)) == name.npos; });
  // A string_view needn't end with a zero, so the length is passed along with the text.
  if (rows.empty())
    return std::fprintf(stderr, "no power-up has \"%.*s\" in its name\n", int(name.size()), name.data()), false;

  const TempFolder pictures;
  std::vector<Sheet::Strip> strips;
  for (const Row& row : rows) {
    // The size is read before the strip is added, so the files are called 0.png, 1.png and so on.
    // Title, text and icons are views of the constant table and stay valid.
    strips.push_back({{row.middle.icon}, row.title, row.text, pictures.Path() / Concat(strips.size(), ".png")});
    if (row.IsPair()) strips.back().icons.push_back(row.partner.icon);
  }
  // A crash of the game ends only the child and shows up as an exit code other than 0. The sheet
  // is drawn in any case, with the pictures that were saved by then.
  const bool wasFaultless = ChildProcess([&] { return PhotographAll(rows, strips) ? 0 : 1; }).Wait() == 0;
  const bool isSaved = Sheet::Draw(kHeading, strips, {kStripWidth, kTile}, file);
  std::printf("%s %s\n", isSaved ? "drawn:" : "not drawn:", file.c_str());
  return isSaved && wasFaultless && Fault::Take().empty();
}
