#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "game/board/blocks/SquareGroupBlockController.h"

class IceFreezerBlockView;
class Template;
struct IceFreezerBlockModel;

// Pushed past 5, the freezer bursts and freezes the pieces around it. Where ice is a goal, hits charge it and moves
// drain it. Elsewhere it is the other way round, and a hit at 0 takes it away quietly.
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
  // The squares of the four by four around the freezer that can take ice.
  std::vector<SquarePos> GetSpreadPosition() const;
  static bool CheckIfTargetExistForThisObstacle();
  // Events of clips.
  void PlayDestroyParticle();
  void TurnOffClickAnimationComponent();

  Ref<Animator> ClickAnimation;
  std::shared_ptr<IceFreezerBlockModel> _IceFreezerBlockModel;
  std::shared_ptr<const Template> IceParticles;
  // Ice is a goal.
  bool _IsObstacleWithTarget = false;
  bool IsDestroyCalled = false;

 private:
  IceFreezerBlockView& View() const;
  void SetTimer(int timer);
  void RefreshDurability();
};
