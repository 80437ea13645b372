#include "game/hud/events/MovebleItem.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/shell/widgets/Drawer.h"

REGISTER(MovebleItem);

namespace {

constexpr float kJumpHeight = 2;
constexpr float kSquashAt = 0.8f;
constexpr MovebleItem::Squash kFlat{1.1f, 0.85f, 0.16f};
constexpr MovebleItem::Squash kTall{0.85f, 1.2f, 0.16f};
constexpr float kSettleSeconds = 0.15f;

}  // namespace

void EventTargetDestination::Describe(Description<EventTargetDestination>& type) {
  type.Field("eventType", &EventTargetDestination::eventType)
      .Field("movePosition", &EventTargetDestination::movePosition)
      .Field("eventAction", &EventTargetDestination::eventAction);
}

void MovebleItem::Describe(Description<MovebleItem>& type) {
  type.Field("iconImage", &MovebleItem::iconImage)
      .Field("amountText", &MovebleItem::amountText)
      .Field("scaleTime", &MovebleItem::scaleTime)
      .Field("jumpMoveSpeed", &MovebleItem::jumpMoveSpeed);
}

void MovebleItem::SetView(std::shared_ptr<const Sprite> icon, std::string_view text) {
  Object().SetLocalScale(0);
  if (icon) iconImage->SetSprite(std::move(icon));
  amountText->SetPlain(text);
}

void MovebleItem::GotoEvent(const EventTargetDestination& destination, Vec3 spawnPosition, Callback<> afterMove) {
  afterMoveAction = std::move(afterMove);
  const Ref<GameObject> button = &Drawer::SeenAt(*destination.movePosition);
  const Vec3 goal = button->Position();
  Object().SetPosition({spawnPosition.x, spawnPosition.y, goal.z});
  const float height = goal.y > spawnPosition.y ? -kJumpHeight : kJumpHeight;
  Tween::Sequence(this)
      .Append(Tween::Scale(Object(), 1, scaleTime).SetEase(Ease::OutBack))
      .Append(Tween::Jump(Object(), goal, height, 1, jumpMoveSpeed).SetEase(Ease::InQuad))
      .Insert(kSquashAt,
              [button] {
                if (button) PlayClickEffect(*button);
              })
      .OnComplete(this, &MovebleItem::Land);
}

void MovebleItem::Land() {
  if (const auto manager = AllEventCollectionEffectManager::instance) manager->PlayHitParticaleAt(Object().Position());
  std::exchange(afterMoveAction, {})();
  Object().Destroy();
}

void MovebleItem::PlayClickEffect(GameObject& target) { ClickEffect(target, kFlat, kTall, kSettleSeconds); }

void MovebleItem::ClickEffect(GameObject& target, Squash first, Squash second, float settleSeconds, Ease ease) {
  const Tween steps = Tween::Sequence(target).SetUnscaled();
  for (const Squash step : {first, second, Squash{1, 1, settleSeconds}}) {
    steps.Append(Tween::Scale(target, Vec3(step.x, step.y, 1), step.seconds).SetEase(ease));
  }
}
