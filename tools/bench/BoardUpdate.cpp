/*
 * Measures the update of a scene that is as busy as a board, with drawing off. The pieces stand in
 * rows of 20; all have looping clips, the first 60 also move up and down, and the first 40 of
 * those also run the routine Watch. The result is the best mean of 15 rounds with 120 frames each.
 */
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kPieces = 200;
constexpr int kTweens = 60;
// Must not exceed kTweens: Watch waits until its piece changes height, and a piece without a tween
// would leave it waiting forever.
constexpr int kRoutines = 40;
constexpr int kColumns = 20;
constexpr float kMoveSeconds = 0.4f;
constexpr int kRounds = 15;
constexpr int kFrames = 120;

constexpr const char* kPiece = R"({ "layer": "Match3.Idle", "clips": "bench/piece", "children": [
  { "name": "shadow", "sprite": "ui/soft-circle", "at": [0, -0.08], "order": -1 },
  { "name": "body", "sprite": "candy/red", "children": [ { "name": "glow", "sprite": "candy/red-glow" } ] } ] })";

constexpr const char* kClips = R"({ "start": "Idle", "states": { "Idle": { "length": 1.6, "loop": true, "tracks": {
  "#body.scaleY": [[0, 1], [0.8, 1.03], [1.6, 1]],
  "#body.angle": [[0, 0], [0.4, 3], [1.2, -3], [1.6, 0]],
  "#glow.alpha": [[0, 0.2], [0.8, 1], [1.6, 0.2]] } } } })";

// Waits in the three usual ways: for a frame, for a time and for a condition.
Routine Watch(Ref<GameObject> piece) {
  for (;;) {
    co_await NextFrame();
    co_await Seconds(0.05);
    const float height = piece->Position().y;
    co_await Until([&] { return piece->Position().y != height; });
  }
}

}  // namespace

Figures MeasureBoardUpdate() {
  // Comes first, because the objects below need a running App.
  Bench bench(Setup::Drawing::Off, {{"templates/bench/piece.json", kPiece}, {"clips/bench/piece.json", kClips}});
  GameObject::Create("camera").Add<Camera>();
  GameObject& board = GameObject::Create("board");
  for (int i = 0; i < kPieces; ++i) {
    GameObject* const piece = GameObject::Spawn("bench/piece", &board);
    const int row = i / kColumns;
    const Vec3 square(float(i % kColumns), float(row));
    piece->SetLocalPosition(square);
    // Endless, so that the scene is as busy in the last of the 1,800 frames as in the first.
    if (i < kTweens) Tween::Move(piece, square + Vec3(0, 1), kMoveSeconds).SetLoops(-1, Loop::YoYo);
    if (i < kRoutines) RunFor(piece, Watch(piece));
  }
  return {{.name = "update of a board-like scene",
           .value = BestOf(kRounds, [&] { return Cost([&] { bench.Step(); }, kFrames); }),
           .limit = 0.2,
           .unit = "ms",
           .note = "200 animated pieces, 60 tweens, 40 routines"}};
}
