/*
 * Compares the time of a whole engine frame full of sprites with the time of handing the same
 * triangles straight to the renderer, then counts the allocations of one more frame. The sprites
 * are scattered over the camera's view, and what is visible is turned into batches once, before
 * any clock runs. Both ways are then timed in alternation, and the figure is the ratio of their
 * smallest costs.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/draw/gpu/Renderer.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"

namespace {

constexpr int kSprites = 1500;
constexpr int kOrders = 4;
constexpr float kScale = 0.5f;
constexpr int kRounds = 12;
constexpr int kFrames = 5;

struct Kind {
  std::string_view layer;
  std::string_view sprite;
};

constexpr Kind kKinds[] = {
    {"Match3.Board", "board/square-a"}, {"Match3.Idle", "candy/red"}, {"Match3.Idle", "candy/blue"},
    {"Match3.Swap", "block/crate-1"},   {"Match3.UI", "ui/circle"},   {"Floor2", "candy/green"},
};

// The triangles of one draw call, prepared before the measurement.
struct Batch {
  // Borrowed from the sprite, so a batch is usable only while something else keeps the texture
  // alive.
  const Texture* texture;
  std::vector<GpuVertex> vertices;
  std::vector<uint16_t> indices;
};

GameObject& Scatter(const Box& world) {
  GameObject& root = GameObject::Create("sprites");
  for (int i = 0; i < kSprites; ++i) {
    // The six kinds take turns, so each one gets 1500 / 6 = 250 sprites, and neighbours in
    // creation order differ in layer or picture.
    const Kind& kind = kKinds[i % std::size(kKinds)];
    GameObject& object = GameObject::Create("sprite", &root);
    object.SetLocalPosition(world.min + world.Size() * Vec2(Random::Value(), Random::Value()));
    object.SetLocalScale(kScale);
    object.Add<SpriteView>().SetSprite(kind.sprite);
    Sorting::Of(object).SetLayer(kind.layer).SetOrder(Random::Range(0, kOrders));
  }
  return root;
}

std::vector<Batch> SameTriangles() {
  std::vector<DrawOrder::Shown> backToFront = DrawOrder::Visible();
  std::ranges::reverse(backToFront);
  std::vector<Batch> batches;
  for (const DrawOrder::Shown& shown : backToFront) {
    const Sprite& sprite = *static_cast<SpriteView*>(shown.drawable)->GetSprite();
    // A batch ends wherever the texture changes between neighbours. Textures A, B, A give three
    // batches: joining the two A's would draw one of them on the wrong side of B.
    if (batches.empty() || batches.back().texture != sprite.texture.get()) batches.push_back({sprite.texture.get()});
    Batch& batch = batches.back();
    // Two triangles share the diagonal from corner 0 to corner 2. This must run before the corners
    // are added, because the vertex count is still the index of corner 0: the second sprite of a
    // batch gets 4, 5, 6, 4, 6, 7. All 1500 sprites need 6000 vertices at most, which fits into 16
    // bits.
    for (const int corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(uint16_t(batch.vertices.size() + corner));
    for (const Vec2 share : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
      batch.vertices.push_back({shown.wholeBox.min + share * shown.wholeBox.Size(), sprite.Uv(share), Pixel::Of({})});
    }
  }
  return batches;
}

void DrawDirectly(const std::vector<Batch>& batches, Vec2 screen) {
  Renderer& renderer = *Renderer::Current();
  renderer.Begin(screen, false);
  for (const Batch& batch : batches) {
    renderer.Use(batch.texture, Renderer::Mix::Over, false);
    // The indices go in with the call, while the vertices are written to the place that it
    // returns.
    std::ranges::copy(batch.vertices, renderer.AddTriangles(batch.vertices.size(), batch.indices));
  }
  renderer.End();
}

}  // namespace

Figures MeasureSprites() {
  Figure ratio{.name = "1,500 sprites against their bare triangles", .limit = 1.5, .unit = "x"};
  Figure resting{.name = "allocations in a resting frame", .limit = 0};
  Bench bench(Setup::Drawing::Offscreen);
  if (!Screen::Start()) {
    ratio.note = Screen::Problem();
    return {ratio, resting};
  }
  const Camera& camera = GameObject::Create("camera").Add<Camera>();
  GameObject& root = Scatter(camera.WorldBox());
  const std::vector<Batch> batches = SameTriangles();

  // Sets the same position again, which marks all sprites as moved. So the frame has to calculate every position, and
  // can't reuse those from the last frame.
  const auto frame = [&] {
    root.SetLocalPosition({});
    bench.Step();
  };
  double whole = INFINITY;
  double direct = INFINITY;
  for (int round = 0; round < kRounds; ++round) {
    // Interruptions only add time, so the smallest cost of the rounds is the steadiest. Both costs
    // use the same number of frames, which keeps their ratio fair.
    direct = std::min(direct, Cost([&] { DrawDirectly(batches, camera.ScreenBox().Size()); }, kFrames));
    whole = std::min(whole, Cost(frame, kFrames));
  }
  ratio.value = whole / direct;
  ratio.note =
      Concat(Rounded(whole), " against ", Rounded(direct), " ms, ", Screen::LastStatistics().drawCalls, " draw calls");

  // Nothing moves the root before this step, unlike in the timed frames. The rounds above have
  // already run, so first-time allocations are not counted here.
  const int64_t before = Allocations();
  bench.Step();
  resting.value = double(Allocations() - before);
  return {ratio, resting};
}
