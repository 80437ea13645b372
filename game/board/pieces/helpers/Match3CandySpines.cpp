/*
 * Plays the reactions of a block to hits on its skeleton. A routine walks through the four
 * animations of a chain and looks at the chain's flag before each one. Clearing this flag is how a
 * later hit ends an earlier chain. `Counter` selects the chain, and the end of use resets it
 * together with both flags.
 */
#include "game/board/pieces/helpers/Match3CandySpines.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"

REGISTER(Match3CandySpines);

void Match3CandySpines::Describe(Description<Match3CandySpines>& type) {
  using Spines = Match3CandySpines;
  type.Field("spineToPlayAnimation", &Spines::spineToPlayAnimation)
      .Field("Hit1", &Spines::Hit1)
      .Field("Hit1Idle", &Spines::Hit1Idle)
      .Field("Hit1_Idle2_Start", &Spines::Hit1_Idle2_Start)
      .Field("Hit1_Idle2", &Spines::Hit1_Idle2)
      .Field("Hit2", &Spines::Hit2)
      .Field("Hit2Idle", &Spines::Hit2Idle)
      .Field("Hit2_Idle2_Start", &Spines::Hit2_Idle2_Start)
      .Field("Hit2_Idle2", &Spines::Hit2_Idle2)
      .Field("Hit3", &Spines::Hit3);
}

void Match3CandySpines::OnUseEnded() {
  isFirstChainIntact = isSecondChainIntact = true;
  ResetCounter();
}

void Match3CandySpines::PlaySpineAnimation() {
  // Takes the count before it is raised: the first call gets 0, the second 1. From the third on,
  // only the counter changes.
  const int stage = Counter++;
  if (stage == 0) PlaySpine1();
  if (stage == 1) PlaySpine2();
}

void Match3CandySpines::PlaySpine1() {
  RunAlways(PlayChain({Hit1, Hit1Idle, Hit1_Idle2_Start, Hit1_Idle2}, &Match3CandySpines::isFirstChainIntact));
}

void Match3CandySpines::PlaySpine2() {
  // The first chain may still be waiting for one of its clips to end. It would then wake up and
  // replace the animation of the second hit.
  ClearSpine1();
  RunAlways(PlayChain({Hit2, Hit2Idle, Hit2_Idle2_Start, Hit2_Idle2}, &Match3CandySpines::isSecondChainIntact));
}

// Takes the chain by value, because the routine lives on after its caller has returned. A
// reference to the caller's temporary array would dangle after the first wait.
Routine Match3CandySpines::PlayChain(Chain chain, bool Match3CandySpines::* isIntact) {
  for (const std::string& name : chain) {
    // A cancelled chain does not stop its current animation. It only starts no further one.
    if (!(this->*isIntact)) co_return;
    // Compares addresses, not names, so an earlier animation with the same name as the last is not
    // taken for it. Only the last one loops, and nothing waits for it.
    const bool isLast = &name == &chain.back();
    spineToPlayAnimation->Play(0, name, isLast);
    if (!isLast) co_await UnscaledSeconds(spineToPlayAnimation->Length(name));
  }
}

void Match3CandySpines::PlayFinalSpineAnimaiton(Callback<> finishCall) {
  ClearSpine1();
  ClearSpine2();
  spineToPlayAnimation->Play(0, Hit3);
  Tween::After(this, spineToPlayAnimation->Length(Hit3), std::move(finishCall));
}

void SpineExtension::ToggleSpineSlot(SkeletonView& skeleton, std::string_view slotName, float state) {
  SkeletonSlot* const slot = skeleton.Slot(slotName);
  if (!slot) return DebugClass::DebugErrorMessage("Slot : ", slotName, ", Not Found In ", skeleton.Object().Name());
  DebugClass::DebugErrorMessage("Slot : ", slotName, ", State ", state);
  // The state is used directly as alpha: 0 hides the slot, 1 shows it fully.
  slot->color.a = state;
}
