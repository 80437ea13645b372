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

// Plays the animations of power-ups, and keeps the board busy while they run. The classes that run the effects, such as
// BombConsumer, hand in callbacks for all that they do on the board. The events of the clips call them, so the clips
// set the pace of every effect. Any callback may be empty.
class MyPowerBoostAnimHelper final : public Component {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;
  using Wave = Callback<const DropCandyItemContainerShakeParam&>;
  // The two flying halves of a rocket. The first flies to the left or down, the second to the right or up.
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
  // The callbacks of one flight. At the target, `onTargetReach` is called before `onComplete`.
  struct FlightPhases {
    Wave startWave{};
    Callback<> selfSquareShine{}, startDestroy{}, startFall{}, onComplete{}, onTargetReach{};
  };
  struct FlightLook {
    bool showTakeOffAnimation = true;
    // The bomb or rocket that the propeller carries.
    DropItemType cargo = DropItemType::None;
    bool fast = false;
    float speedMultiplier = 1;
  };

  static void Describe(Description<MyPowerBoostAnimHelper>& type);

  void AnimateBomb(SquarePos position, const BombPhases& phases, bool isTNT);
  void AnimateBombBomb(SquarePos position, const BombBombPhases& phases);

  // Both phase callbacks get a square's index and the direction of the rocket's half: 1 for right and up, -1 for left
  // and down. The index counts from the rocket's own square, so it is negative to the left and below. Index 0 is
  // reported only once.
  RocketHalves AnimateRocket(DropItemType type, SquarePos position, Callback<int, int> destroyPhase,
                             Callback<int, int> gravityPhase, Callback<> onComplete, bool isCrossBooster);
  void AnimateRocketPowerUpEffect(DropItemType type, SquarePos position);
  void FailRocket(GameObject* half, SquarePos position, DropItemType type, bool isLeft);
  void AnimateRocketRocket(SquarePos primaryPosition, SquarePos secondaryPosition, Callback<> startRockets,
                           Wave startWave);
  // `diff` is the direction of the swap.
  void AnimateComboBombRocket(SquarePos position, SquarePos diff, const BombRocketPhases& phases);

  // Calls `nearEnd` after 0.3 seconds, `noTarget` after `intervalOverride` seconds, and `onComplete` a second after
  // that.
  void AnimateMultiColorBooster(SquarePos position, float intervalOverride, Callback<> nearEnd, Callback<> noTarget,
                                Callback<> onComplete);
  // These two send a trail from a multi-colour booster to a piece. The first starts after a random delay, the second at
  // once. `onComplete` is called on arrival, also if the flight is cut short.
  void AnimateMultiColorBoosterTrail(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateMultiColorBoosterTrailFast(SquarePos from, SquarePos to, Callback<> onComplete);
  MultiColorBoosterAndMultiColorBoosterAnimationComponent* AnimateMultiColorBoosterMultiColorBooster(
      SquarePos from, SquarePos to, Callback<> nearEnd, Callback<> onComplete);

  // These two return the flying object. If there is a block at the target, one of its hits is reserved until the
  // arrival.
  GameObject* AnimatePropeller(SquarePos itemStartPosition, SquarePos itemTargetPosition, const FlightPhases& phases,
                               const FlightLook& look);
  GameObject* AnimateSingleBoomerang(DropItemType type, SquarePos startPosition, SquarePos targetPosition,
                                     bool startFast, const FlightPhases& phases, float speedMultiplier);
  // `takeOff` gets two delays between the flights of the pair, in seconds: the normal one, and the one for the
  // double-propeller booster.
  void AnimatePropellerPropeller(SquarePos startPosition, const FlightPhases& phases, Callback<float, float> takeOff);
  void AnimatePropellerTargetDestroy(GameObject* propeller, SquarePos startPosition, SquarePos targetPosition);
  void AnimateBoomerangTargetDestroy(GameObject* boomerang, SquarePos startPosition, SquarePos targetPosition);
  // Returns the place in the world where a flight lands: the middle of the square, or the fruit on a pie.
  static Vec3 GetPropellerTargetGlobalPosition(SquarePos target);

  // Returns all objects that are still playing to the pool.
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
  // Plays an effect and returns its object, or null while the board is hidden. Without `state`, the template's own
  // animation plays.
  GameObject* Play(const TemplatePtr& effect, Vec3 place, std::string_view state = {}, float angle = 0);
  // Plays a short effect for which nothing has to wait. Its object returns to the pool by itself.
  void PlayOnce(const TemplatePtr& effect, Vec3 place, std::string_view state = {}, float angle = 0);
  // Plays an effect until its clip ends. Then the object returns to the pool, and `onComplete` is called. With a
  // `keyText`, the board counts as busy until then.
  GameObject* PlayToEnd(const TemplatePtr& effect, SquarePos position, std::string_view state, std::string_view keyText,
                        float angle, Callback<> onComplete);
  void SendTrail(SquarePos from, SquarePos to, Callback<> onComplete, bool isFast);
  void PrepareFlight(TakeOffRelay& flyer, const Route& route, const FlightPhases& phases);

  std::vector<Lease<GameObject>> playing;
};
