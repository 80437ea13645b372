#include "tests/pictures/PowerUpSheet.h"

#include <cstdio>

#include "engine/draw/Screen.h"
#include "engine/files/Picture.h"
#include "engine/files/TempFolder.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/relays/MalletAnimationComponent.h"
#include "game/startup/SceneNames.h"
#include "tests/driver/BoardPlay.h"

namespace {

constexpr int kTile = 384;
constexpr int kGap = 8;
constexpr int kMoments = 5;
constexpr SquarePos kMiddle{4, 4};

constexpr char kBoard[] = R"(? ? ? ? ? ? ? ? ?
                             ? X ? ? ? ? ? ? ?
                             ? ? ? ? ? ? ? X ?
                             ? ? ? ? ? ? ? ? ?
                             ? ? ? 2 1 ? ? ? ?
                             ? ? ? ? ? ? ? ? ?
                             ? ? ? ? ? ? ? ? ?
                             ? ? ? ? ? ? X ? ?
                             ? ? ? ? ? ? ? ? ?)";

void Fire() { Match3UserControls::Instance->OnDoubleClick(kMiddle); }
void Combine() { Match3UserControls::Instance->OnSwap(kMiddle + SquarePos::Left, SquarePos::Right); }

void Strike(std::string_view tool, void (*impact)()) {
  GameObject* const strike = GameObject::Spawn(tool, MyBoardManager::Instance->animationsRoot);
  strike->SetPosition(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(kMiddle));
  auto& relay = *strike->Get<MalletAnimationComponent>();
  relay.RegisterTriggerTouchEvent({strike, impact});
  relay.RegisterAnimationCompleteAction({strike, &GameObject::Destroy});
}

void HitOne() { MyPowerBoostHandler::Instance->TriggerByPowerBoost(-1, kMiddle, DropItemType::None, "Sheet", true); }
void WaveWand() {
  MultiColorBoosterConsumer::ConsumeMagicWand(kMiddle, MyPowerBoostHandler::GetPowerBoostType(kMiddle));
}
void Blast() { BombConsumer::ConsumeBomb_NoEffect(kMiddle); }
void ShootArrows() {
  for (const DropItemType way : {DropItemType::RocketVertical, DropItemType::RocketHorizontal}) {
    RocketConsumer::ConsumeRocketPowerUp_WithoutEffect(kMiddle, way, false, true);
  }
}

struct Row {
  std::string_view name;
  const char* middle;
  const char* partner;
  void (*start)();
  // Seconds after the start; the first picture is taken before it.
  double moments[kMoments - 1];
};

constexpr Row kRows[] = {
    {"rocket", "H", "?", Fire, {0.12, 0.18, 0.24, 0.42}},
    {"upright rocket", "V", "?", Fire, {0.1, 0.17, 0.24, 0.38}},
    {"bomb", "B", "?", Fire, {0.04, 0.17, 0.3, 0.55}},
    {"propeller", "P", "?", Fire, {0.18, 0.45, 0.75, 1.05}},
    {"multi-colour", "M", "?", Fire, {0.3, 0.85, 1.4, 2.05}},
    {"rocket + rocket", "H", "V", Combine, {0.4, 0.65, 0.9, 1.05}},
    {"rocket + bomb", "B", "H", Combine, {0.45, 0.8, 1.12, 1.42}},
    {"bomb + bomb", "B", "B", Combine, {0.45, 0.95, 1.28, 1.55}},
    {"propeller + rocket", "P", "H", Combine, {0.42, 0.75, 1.15, 1.3}},
    {"propeller + bomb", "P", "B", Combine, {0.42, 0.75, 1.2, 1.4}},
    {"propeller + propeller", "P", "P", Combine, {0.45, 0.8, 1.3, 1.65}},
    {"multi-colour + rocket", "M", "H", Combine, {1, 1.9, 2.4, 2.8}},
    {"multi-colour + bomb", "M", "B", Combine, {1, 1.9, 2.4, 2.8}},
    {"multi-colour + propeller", "M", "P", Combine, {1, 1.9, 2.6, 3.2}},
    {"multi-colour + multi-colour", "M", "M", Combine, {0.5, 1.1, 1.42, 1.95}},
    {"tool: mallet", "?", "?", [] { Strike("board/tools/mallet", HitOne); }, {0.3, 0.46, 0.55, 0.7}},
    {"tool: wand", "?", "?", [] { Strike("board/tools/wand", WaveWand); }, {0.3, 0.52, 0.7, 0.98}},
    {"tool: bow", "?", "?", [] { Strike("board/tools/cross", ShootArrows); }, {0.35, 0.56, 0.66, 0.8}},
    {"tool: firecracker", "?", "?", [] { Strike("board/tools/bomb", Blast); }, {0.3, 0.52, 0.72, 0.9}},
};

Picture BoardPicture() {
  const Picture screen = Screen::Capture();
  const int side = screen.Height();
  return screen.Part((screen.Width() - side) / 2, 0, side, side).Resized(kTile, kTile);
}

int EdgeOf(size_t tile) { return kGap + int(tile) * (kTile + kGap); }

}  // namespace

bool DrawPowerUpSheet(std::string_view name, const std::filesystem::path& file) {
  std::vector<Row> rows(std::begin(kRows), std::end(kRows));
  std::erase_if(rows, [&](const Row& row) { return row.name.find(name) == row.name.npos; });
  Picture sheet(EdgeOf(kMoments), EdgeOf(rows.size()), Color(0.16f, 0.06f, 0.27f));

  const TempFolder data;
  Game game({.data = data.Path(), .device = *Device::Named("phone"), .open = SceneNames::kLevel});
  for (size_t line = 0; line < rows.size(); ++line) {
    const Row& row = rows[line];
    Board board(game, LevelPicture(kBoard)
                          .Legend("1", row.middle)
                          .Legend("2", row.partner)
                          .Legend("X", "SimpleBox2")
                          .Goal(Match3TargetItemEnum::SimpleBox, 3)
                          .Goal(Match3TargetItemEnum::OrangeColor, 1)
                          .Refilled());
    game.Advance(1);
    sheet.Paste(BoardPicture(), EdgeOf(0), EdgeOf(line));
    row.start();
    for (size_t i = 0; i + 1 < kMoments; ++i) {
      game.Advance(row.moments[i] - (i > 0 ? row.moments[i - 1] : 0));
      sheet.Paste(BoardPicture(), EdgeOf(i + 1), EdgeOf(line));
    }
    board.Settle();
    std::printf("row %zu: %s\n", line + 1, row.name.data());
  }
  const bool isSaved = sheet.SavePng(file);
  std::printf("%s %s\n", isSaved ? "drawn:" : "not drawn:", file.c_str());
  return isSaved && Fault::Take().empty();
}
