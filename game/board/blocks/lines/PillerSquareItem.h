#pragma once

#include <memory>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/core/hits/HitMemory.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Animator;
class PillerBalloonController;
class Template;

// The clips and particles that all segments of a pillar share. The number in a name says how many layers are left after
// the hit.
class PillerBalloonSquareItemCommonProvider final : public Component {
 public:
  static void Describe(Description<PillerBalloonSquareItemCommonProvider>& type);

  std::string Durability2AnimClipName;
  std::string Durability1AnimClipName;
  std::string Durability0AnimClipName;
  std::string FinalDestoyAnim;
  std::shared_ptr<const Template> Durability2Particle;
  std::shared_ptr<const Template> Durability1Particle;
  std::shared_ptr<const Template> Durability0Particle;
  std::shared_ptr<const Template> BaseDestroyParticle;
  Ref<PillerBalloonController> Controller;
};

// One square of a balloon pillar, with a balloon for each layer.
class PillerSquareItem final : public Component {
 public:
  static void Describe(Description<PillerSquareItem>& type);

  // Returns whether the segment accepts a hit now, and remembers the time of an accepted one. False if the last one was
  // less than `TimeGap` seconds ago.
  bool ValidateImpect();
  // Removes one layer. The last layer is only removed if `IsAllowedToRemoveRode` is true; otherwise `IsRemoveFromTop`
  // is called, which passes the hit on to the far end.
  // Afterwards `IsRemoveSquare` is called, with true if the segment has been removed. If ValidateImpect refuses the
  // hit, neither is called.
  void DecreaseDurability(const Callback<bool>& IsRemoveSquare, bool IsAllowedToRemoveRode,
                          const Callback<bool>& IsRemoveFromTop);
  void UpdateTopView();
  void PlayParticle(const std::shared_ptr<const Template>& ParticleCloneTemplate) const;
  void SetPillerSquare(SquarePos square) { Square = square; }
  SquarePos GetPillerSquare() const { return Square; }
  bool IsAtLastStage() const { return SquareDurability == 1; }
  void OnCreated() override;

  Ref<Animator> _Animator;
  int SquareDurability = 3;
  // True for the segment at the base.
  bool IsLastMainSquare = false;
  SquarePos Square;
  Ref<PillerBalloonSquareItemCommonProvider> ResouceProvider;
  HitMemory hits;
  float TimeGap = 0.5f;
  Ref<GameObject> StraitPillerImage;
  Ref<GameObject> TopPillerImage;

 private:
  void LoseLayer(const std::string& state, const std::shared_ptr<const Template>& particle);
};
