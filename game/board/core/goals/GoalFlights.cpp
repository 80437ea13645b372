/*
 * Moves objects to the goal panel with tweens and returns them to the pool when they land. A
 * Flight holds the path and poses of one piece or coin; the tweens' callbacks share it, so it
 * lives as long as they do. A lolly has no Flight: its controller plays a clip first, then two
 * tweens move and shrink it. A landing is reported before the object goes back to the pool.
 */
#include "game/board/core/goals/GoalFlights.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/board/blocks/kulfi/MyChocoKulfiController.h"
#include "game/board/core/goals/DropTweenParticleColor.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/board/core/goals/TweeningShadow.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemTweenSplineCompo.h"
#include "game/board/pieces/drops/GoalTweenItems.h"
#include "game/core/helpers/LightweightBezierSpline.h"
#include "game/core/pool/GarbageBoy.h"

namespace {

constexpr float kIconToKulfi = 1.5f;

bool StartsInTopRow(Vec3 start) {
  const MyBoardManager& board = *MyBoardManager::Instance;
  const MultiBoardBaseModel& area = board.currentLevel->boardBaseAreas[size_t(board.activeBoardAreaIndex)];
  // Rows count upwards here, so the area's end position holds the top row; starts above it count
  // too.
  return board.RealPositionToSquarePosition({start.x, start.y}).SquareRow >= area.endPosition.SquareRow;
}

// Moves one piece along a curve to its goal. A piece from the top row swings downwards at first, so that it stays on
// the screen.
class Flight {
 public:
  Flight(GameObject& piece, Vec3 from, Vec3 to)
      : piece(&piece),
        shape(piece.Get<DropCandyItemTweenSplineCompo>()),
        shadow(piece.GetFirstBelow<TweeningShadowUICompo>(true)),
        upwards(shape->enableClipping && StartsInTopRow(from) ? -1 : 1) {
    const float dx = from.x - to.x;
    const float span = shape->maxDiffX - shape->minDiffX;
    // The sideways distance decides how far the first handle reaches. With limits 1 and 5, a
    // distance of 3 gives (3 - 1) / 4 = 0.5, halfway between the multipliers. Equal limits give 1
    // instead of a division by zero.
    const float share = span > 0 ? Clamp01((std::abs(dx) - shape->minDiffX) / span) : 1;
    const float reach = std::lerp(shape->minMultiplier, shape->maxMultiplier, share);
    path.AddPoint(from, Vec2::OfAngle(shape->startHandleAngle * upwards) * reach);
    // The sign turns the end handle round for a piece that starts left of its goal.
    path.AddPoint(to, Vec2::OfAngle(shape->endHandleAngle) * (dx >= 0 ? 1.f : -1.f) * shape->endHandleMultiplier);

    piece.SetLocalScale(1);
    piece.SetPosition(from);
    shadow->Object().SetActive(false);
    // The piece may have to wait for its delay, so it takes its first pose now.
    Pose(0);
  }

  void TakeOff() const {
    shadow->Object().SetActive(true);
    shadow->StartShadow();
  }
  void Pose(float t) const {
    piece->Get<Rect>()->SetSize(Vec2(1, 1) * shape->scaleCurve.At(t));
    piece->SetAngle(shape->rotationCurve.At(t) * upwards);
  }
  void Place(float t) const {
    piece->SetPosition(path.GetPoint(t));
    shadow->Step(t);
  }
  void Land(const Callback<>& landed) const {
    shadow->Reset();
    landed();
    GarbageBoy::DespawnThis(piece);
  }
  Tween Progress(std::function<void(float)> show) const {
    return Tween::Value(piece, 0.f, 1.f, shape->duration, std::move(show)).SetEase(shape->speedCurve);
  }

 private:
  Ref<GameObject> piece;
  Ref<DropCandyItemTweenSplineCompo> shape;
  Ref<TweeningShadowUICompo> shadow;
  // Is set from `shape`, so it must stay declared after it: members are initialised in order of
  // declaration.
  float upwards;
  LightweightBezierSpline path;
};

}  // namespace

void GoalFlights::Dress(GameObject& piece, Match3TargetItemEnum type, DropItemType look) {
  if (auto* const colored = piece.Get<ColoredTweenItem>()) colored->SetItem(look);
  if (auto* const picture = piece.Get<Match3TargetObjectViewItemUI>()) picture->SetDropType(type, true);
  auto* const sparks = piece.Get<DropTweenParticleColor>();
  if (!sparks) return;
  if (look == DropItemType::None) return sparks->SetParticleColor(type);
  sparks->SetParticleColor(look);
}

void GoalFlights::FlyPiece(GameObject& piece, Vec3 from, Vec3 to, float delay, Callback<> landed) {
  const auto flight = std::make_shared<const Flight>(piece, from, to);
  const auto show = [flight](float t) {
    flight->Pose(t);
    flight->Place(t);
  };
  flight->Progress(show)
      .SetDelay(std::max(delay, 0.f))
      .OnStart([flight] { flight->TakeOff(); })
      .OnComplete([flight, landed] { flight->Land(landed); });
}

void GoalFlights::FlyCoin(GameObject& coin, Vec3 from, Vec3 to, Callback<> landed) {
  const auto flight = std::make_shared<const Flight>(coin, from, to);
  flight->TakeOff();
  // Replaces the ease from Progress. Both tweens last equally long, and only the second one calls
  // Land, so the coin counts once.
  flight->Progress([flight](float t) { flight->Pose(t); }).SetEase(Ease::Linear);
  flight->Progress([flight](float t) { flight->Place(t); }).OnComplete([flight, landed] { flight->Land(landed); });
}

void GoalFlights::FlyKulfi(GameObject& kulfi, const Box& icon, Callback<> landed) {
  MyChocoKulfiController& controller = *kulfi.Get<MyChocoKulfiController>();
  const auto [first, last] = std::ranges::minmax(controller.ChocoKulfiModel->templatePositions);
  const float length = first.SingleDistanceTo(last) + 1;
  // For a lolly of 3 squares (distance 2 + 1) and an icon 0.9 high, the scale is 0.9 / 1.5 / 3 =
  // 0.2.
  const float scale = icon.Size().y / kIconToKulfi / length;
  const float seconds = controller.TweenDuration();
  const auto land = [landed, &kulfi] {
    landed();
    GarbageBoy::DespawnThis(&kulfi);
  };
  // May run after this function has returned, so it copies the icon's box instead of keeping the
  // reference.
  const auto start = [=, &kulfi] {
    Tween::Scale(kulfi, scale, seconds).SetEase(Ease::Linear);
    Tween::Move(kulfi, icon.Center(), seconds).SetEase(Ease::InOutCubic).OnComplete(land);
  };
  controller.Animate({&kulfi, start});
}

void GoalFlights::CallBack(GameObject& pieces, GameObject& shadows) {
  // Shadows are looked up under a container of their own, and reset before the pieces go back to
  // the pool.
  for (TweeningShadowUICompo* const shadow : shadows.GetBelow<TweeningShadowUICompo>(true)) shadow->Reset();
  for (GameObject* const piece : pieces.Children()) GarbageBoy::DespawnThis(piece);
}
