#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class GamePlayCharacterPlayAnimationManager;
class MultiColorBoosterAndMultiColorBoosterAnimationComponent;
class TakeOffRelay;
class Template;
struct DropCandyItemContainerShakeParam;

// Plays the animations of power-ups from the pool, and keeps the board busy while they run. The runners do all their
// work in the actions that they hand in, so the clips set the pace of every effect. Any action may be empty.
class MyPowerBoostAnimHelper final : public Component {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;
  using Wave = Callback<const DropCandyItemContainerShakeParam&>;
  // The negative one first.
  using RocketHalves = std::array<Lease<GameObject>, 2>;

  struct BombPhases {
    Wave startWave{};
    Callback<> selfSquareShine{}, firstDestroyPhase{}, secondDestroyPhase{}, thirdDestroyPhase{}, startFall{};
    Callback<> onComplete{};
  };
  struct BombBombPhases {
    Wave startWaveClose{}, startWaveAway{};
    Callback<> selfSquareShine{}, firstDestroyPhase{}, secondDestroyPhase{}, thirdDestroyPhase{}, fourthDestroyPhase{};
    Callback<> fifthShakePhase{}, startFall{}, onComplete{};
  };
  struct BombRocketPhases {
    Wave startWave{};
    Callback<> horizontalRocketPrimary{}, horizontalRocketSecondary{}, verticalRocketPrimary{};
    Callback<> verticalRocketSecondary{}, onComplete{};
  };
  // At the target `onTargetReach` comes first.
  struct FlightPhases {
    Wave startWave{};
    Callback<> selfSquareShine{}, startDestroy{}, startFall{}, onComplete{}, onTargetReach{};
  };
  struct FlightLook {
    bool showTakeOffAnimation = true;
    // The bomb or rocket that it carries.
    DropItemType cargo = DropItemType::None;
    bool fast = false;
    float speedMultiplier = 1;
  };

  static void Describe(Description<MyPowerBoostAnimHelper>& type);

  void AnimateBomb(SquarePos position, const BombPhases& phases, bool isTNT);
  void AnimateBombBomb(SquarePos position, const BombBombPhases& phases);

  // A rocket's phase actions get a square's signed index and the half's direction; index 0 comes once.
  RocketHalves AnimateRocket(DropItemType type, SquarePos position, Callback<int, int> destroyPhase,
                             Callback<int, int> gravityPhase, Callback<> onComplete, bool isCrossBooster);
  void AnimateRocketPowerUpEffect(DropItemType type, SquarePos position);
  void FailRocket(GameObject* half, SquarePos position, DropItemType type, bool isLeft);
  void AnimateRocketRocket(SquarePos primaryPosition, SquarePos secondaryPosition, Callback<> startRockets,
                           Wave startWave);
  // `diff` is the step of the swap.
  void AnimateComboBombRocket(SquarePos position, SquarePos diff, const BombRocketPhases& phases);

  // `nearEnd` after 0.3 s, `noTarget` after `intervalOverride`, `onComplete` a second later.
  void AnimateMultiColorBooster(SquarePos position, float intervalOverride, Callback<> nearEnd, Callback<> noTarget,
                                Callback<> onComplete);
  // `onComplete` comes at the arrival, also when the flight is cut short. The first waits a random time.
  void AnimateMultiColorBoosterTrail(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateMultiColorBoosterTrailFast(SquarePos from, SquarePos to, Callback<> onComplete);
  MultiColorBoosterAndMultiColorBoosterAnimationComponent* AnimateMultiColorBoosterMultiColorBooster(
      SquarePos from, SquarePos to, Callback<> nearEnd, Callback<> onComplete);

  // The flights give the flying object. A block at the target has one hit reserved until the arrival.
  GameObject* AnimatePropeller(SquarePos itemStartPosition, SquarePos itemTargetPosition, const FlightPhases& phases,
                               const FlightLook& look);
  GameObject* AnimateSingleBoomerang(DropItemType type, SquarePos startPosition, SquarePos targetPosition,
                                     bool startFast, const FlightPhases& phases, float speedMultiplier);
  // `takeOff` gets the seconds between the flights: without the double-propeller booster, and with it.
  void AnimatePropellerPropeller(SquarePos startPosition, const FlightPhases& phases, Callback<float, float> takeOff);
  void AnimatePropellerTargetDestroy(GameObject* propeller, SquarePos startPosition, SquarePos targetPosition);
  void AnimateBoomerangTargetDestroy(GameObject* boomerang, SquarePos startPosition, SquarePos targetPosition);
  // The square's middle; on a pie, the fruit.
  static Vec3 GetPropellerTargetGlobalPosition(SquarePos target);

  // Gives all that still plays back to the pool.
  void Clear();

  TemplatePtr bombAnimationTemplate;
  TemplatePtr bombTNTAnimationTemplate;
  TemplatePtr RocketAnimationTemplate;
  TemplatePtr RocketCrossBombAnimationTemplate;
  TemplatePtr RocketPowerUpEffectAnimationTemplate;
  TemplatePtr RocketFailTemplate;
  TemplatePtr MultiColorBoosterAnimationTemplate;
  TemplatePtr PropellerAnimationTemplate;
  TemplatePtr PropellerTakeOffAnimationTemplate;
  TemplatePtr PropellerDestroyAnimationTemplate;
  TemplatePtr PropellerTargetDestroyAnimationTemplate;
  TemplatePtr PropellerLandingGlowTemplate;
  TemplatePtr comboPropellerPropellerAnimaitonTemplate;
  TemplatePtr comboPropellerPropellerTakeOffAnimationTemplate;
  TemplatePtr MultiColorBoosterTrailTemplate;
  TemplatePtr comboBombRocketAnimationTemplate;
  TemplatePtr comboBombBombAnimationTemplate;
  TemplatePtr comboMultiColorBoosterMultiColorBoosterAnimationTemplate;
  TemplatePtr comboRocketRocketAnimationTemplate;
  TemplatePtr boomerangSingleAnimationTemplate;
  TemplatePtr boomerangDestroyAnimationTemplate;
  Ref<GamePlayCharacterPlayAnimationManager> _gamePlayCharacterPlayAnimationManager;

 private:
  struct Route;

  static Vec3 PlaceOf(SquarePos position);
  static void MarkBusy(GameObject& object, std::string_view keyText, SquarePos position);
  // All of these give none while the board is hidden. Without a state the template's own plays.
  GameObject* Play(const TemplatePtr& effect, Vec3 place, std::string_view state = {}, float angle = 0);
  // For what nobody waits for.
  void PlayOnce(const TemplatePtr& effect, Vec3 place, std::string_view state = {}, float angle = 0);
  // Holds the key until the clip's end, where it goes back to the pool.
  GameObject* Start(const TemplatePtr& effect, SquarePos position, std::string_view state, std::string_view keyText,
                    float angle, Callback<> onComplete);
  void SendTrail(SquarePos from, SquarePos to, Callback<> onComplete, bool isFast);
  void PrepareFlight(TakeOffRelay& flyer, const Route& route, const FlightPhases& phases);

  std::vector<Lease<GameObject>> playing;
};
