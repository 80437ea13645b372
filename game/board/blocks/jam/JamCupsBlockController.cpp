/*
 * Keeps the cups on the shelf in step with the colours in the block's model, and plays each hit.
 * SetModel pairs cups with colours by place. A hit then takes one cup out of JamCups and one equal
 * colour out of dropTypes, and the cup leaves for the goal a moment later, after a short hop.
 */
#include "game/board/blocks/jam/JamCupsBlockController.h"

#include <algorithm>

#include "engine/draw/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/jam/JamCupsItem.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

REGISTER(JamCupsAnimationComponent);
REGISTER(JamCupsBlockView);
REGISTER(JamCupsBlockController);

namespace {

constexpr float kReleaseSeconds = 0.1f;

}  // namespace

void ColorDropPair::Describe(Description<ColorDropPair>& type) {
  type.Field("itemType", &ColorDropPair::itemType).Field("color", &ColorDropPair::color);
}

void JamCupsBlockController::Describe(Description<JamCupsBlockController>& type) {
  type.Base<SquareGroupBlockController>()
      .Field("JamCups", &JamCupsBlockController::JamCups)
      .Field("mainParticle", &JamCupsBlockController::mainParticle)
      .Field("particles", &JamCupsBlockController::particles)
      .Field("colorDropPairs", &JamCupsBlockController::colorDropPairs);
}

void JamCupsBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(model);
  for (size_t place = 0; place < JamCups.size(); ++place) {
    // With two colours and three cups, places 0 and 1 get their colours, and place 2 gets None and
    // is switched off.
    const DropItemType color = place < model->dropTypes.size() ? model->dropTypes[place] : DropItemType::None;
    JamCups[place]->Object().SetActive(color != DropItemType::None);
    JamCups[place]->SetItem(color);
  }
}

void JamCupsBlockController::AnimateDecrease(DropItemType sourceType) {
  animator->Play("Decrease");
  const auto found = std::ranges::find_if(JamCups, [&](const auto& cup) { return cup->dropType == sourceType; });
  if (found == JamCups.end()) return;
  // Taken before the erase, which makes `found` invalid.
  const Ref<GameObject> cup = &(*found)->Object();
  // The cup leaves the list at once, not after the hop, so a second hit of the same colour within
  // the 0.1 seconds finds another cup.
  JamCups.erase(found);
  std::vector<DropItemType>& colors = SquareGroupBlockModel->dropTypes;
  colors.erase(std::ranges::find(colors, sourceType));

  Hop(*cup, kReleaseSeconds);
  KeepBusyFor(Concat("JamCupsDecrease ", Durability()), kReleaseSeconds, [this, cup, sourceType] {
    PlayParticle(sourceType, cup->LocalPosition());
    SendToGoal(*cup, Match3TargetItemEnum::JamCups, sourceType);
  });
}

void JamCupsBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  BeginRemoval(std::move(startFall), std::move(onComplete));
  PlayRemoval("Destroy");
}

void JamCupsBlockController::AnimateClick() {
  // Once the removal has begun, a click must not replace its clip with Decrease.
  if (!destroyCalled) animator->Play("Decrease");
}

void JamCupsBlockController::PlayParticle(DropItemType type, Vec3 pos) {
  const auto pair = std::ranges::find(colorDropPairs, type, &ColorDropPair::itemType);
  // A colour without a pair leaves the splashes in their last tint. The main particle plays in
  // either case.
  if (pair != colorDropPairs.end()) {
    for (const Ref<Particles>& splash : particles) splash->SetTint(pair->color, false);
  }
  mainParticle->Object().SetLocalPosition(pos);
  mainParticle->Play();
}
