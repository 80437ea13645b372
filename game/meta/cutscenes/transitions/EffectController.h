#pragma once

#include "engine/objects/Component.h"
#include "game/meta/cutscenes/transitions/VignetteEffect.h"

class Signals;
class VignetteView;

// Keeps the vignette's settings in the store, and shows it again with every main scene. Field: _vignetteView.
class EffectController final : public Component {
 public:
  using Data = VignetteEffect::VignetteEffectData;
  static constexpr char EFFECT_DATA_KEY[] = "EffetcDataKey";
  // The first one made.
  static inline Ref<EffectController> Instance;

  static void Describe(Description<EffectController>& type);

  // All false and 0 when nothing readable is stored.
  Data CurrentEffectData() const;
  void SetCurrentEffectData(const Data& effectData);
  void SetVignetteEffect(const Data& effectData, const Callback<>& onComplete = {});

  void OnCreated() override;

 private:
  Ref<VignetteView> _vignetteView;
  Ref<Signals> _signalBus;
};
