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

// What all segments of a pillar share. The numbers are the layers that a hit leaves.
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

  // False within the gap after the last hit; otherwise the gap begins anew.
  bool ValidateImpect();
  // Takes a layer, the last one only if allowed: else `IsRemoveFromTop` is asked to pass the hit on. Then
  // `IsRemoveSquare` hears whether the segment has gone. A hit within the gap calls neither.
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
  // Marks the base.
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
