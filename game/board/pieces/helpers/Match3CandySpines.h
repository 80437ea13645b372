#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class SkeletonView;

// The hit reactions of a block with a skeleton: two stages, each a chain that ends in a loop, and a finale. A chain
// that was cancelled stays so until the object goes back to the pool.
class Match3CandySpines final : public Component {
 public:
  static void Describe(Description<Match3CandySpines>& type);

  // The next stage; nothing after the second.
  void PlaySpineAnimation();
  void PlaySpine1();
  void PlaySpine2();
  void PlayFinalSpineAnimaiton(Callback<> finishCall);
  void ClearSpine1() { isFirstChainIntact = false; }
  void ClearSpine2() { isSecondChainIntact = false; }
  void ResetCounter() { Counter = 0; }
  // These blocks do not react to a tap.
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

// Sets the slot's alpha, and logs it.
void ToggleSpineSlot(SkeletonView& skeleton, std::string_view slotName, float state);

}  // namespace SpineExtension
