#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "game/board/blocks/SquareGroupBlockController.h"

class IceFreezerBlockView;
class Template;
struct IceFreezerBlockModel;

// A freezer with a timer from 0 to 5. If the timer is raised beyond 5, the freezer bursts and freezes the pieces around
// it.
// If ice is a goal of the level, hits raise the timer and the player's moves lower it. Otherwise moves raise it and
// hits lower it, and a hit at 0 removes the freezer without a burst.
class IceFreezerBlockController final : public SquareGroupBlockController {
 public:
  static constexpr std::string_view FullFreezerDestroy = "FreazerDestroy";
  static constexpr std::string_view EmptyFreezerDestroy = "FreezerDestoryEmpty";

  static void Describe(Description<IceFreezerBlockController>& type);

  void SetModel(BlockModelPtr blockModel) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;

  void IncreaseTimer();
  void DecreaseTimer();
  bool IsIncreaseDecreaseDisabled() const;
  void IceFreezerTimeChangedAnimation(int from, int to);
  void PlayFreezerDestroy(std::string_view DestroyAnim);
  void SpreadIceObstacleLayers();
  // Returns the squares that a burst freezes: those of the 4 x 4 squares around the freezer that are neither empty nor
  // have an obstacle.
  std::vector<SquarePos> GetSpreadPosition() const;
  static bool CheckIfTargetExistForThisObstacle();
  // These two are called by animation clips.
  void PlayDestroyParticle();
  void TurnOffClickAnimationComponent();

  Ref<Animator> ClickAnimation;
  std::shared_ptr<IceFreezerBlockModel> _IceFreezerBlockModel;
  std::shared_ptr<const Template> IceParticles;
  // True if ice is a goal of the level.
  bool _IsObstacleWithTarget = false;
  bool IsDestroyCalled = false;

 private:
  IceFreezerBlockView& View() const;
  void SetTimer(int timer);
  void RefreshDurability();
};
