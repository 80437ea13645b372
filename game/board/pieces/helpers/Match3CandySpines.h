#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class SkeletonView;

// Plays how a block with a skeleton reacts to hits. The first two hits each play a chain of animations that ends in a
// loop. The last hit plays a single animation. A chain that was cancelled with ClearSpine1 or ClearSpine2 cannot be
// played again before the object goes back to the pool.
class Match3CandySpines final : public Component {
 public:
  static void Describe(Description<Match3CandySpines>& type);

  // Plays the chain of the next hit. Does nothing after the second one.
  void PlaySpineAnimation();
  void PlaySpine1();
  void PlaySpine2();
  void PlayFinalSpineAnimaiton(Callback<> finishCall);
  void ClearSpine1() { isFirstChainIntact = false; }
  void ClearSpine2() { isSecondChainIntact = false; }
  void ResetCounter() { Counter = 0; }
  // Only calls back, because these blocks do not react to touches.
  void PlayClickAnimation(const Callback<>& callback) { callback(); }
  void OnUseEnded() override;

  Ref<SkeletonView> spineToPlayAnimation;
  std::string Hit1, Hit1Idle, Hit1_Idle2_Start, Hit1_Idle2;
  std::string Hit2, Hit2Idle, Hit2_Idle2_Start, Hit2_Idle2;
  std::string Hit3;
  int Counter = 0;

 private:
  using Chain = std::array<std::string, 4>;

  Routine PlayChain(Chain chain, bool Match3CandySpines::* isIntact);

  bool isFirstChainIntact = true;
  bool isSecondChainIntact = true;
};

namespace SpineExtension {

// Sets the opacity of a slot, and logs it.
void ToggleSpineSlot(SkeletonView& skeleton, std::string_view slotName, float state);

}  // namespace SpineExtension
