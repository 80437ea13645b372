#pragma once

#include "engine/objects/Component.h"
#include "game/meta/cutscenes/transitions/VignetteEffect.h"

class Signals;
class VignetteView;

// Stores the settings of the vignette, which darkens the screen around a bright spot. Shows the vignette again each
// time the main scene is loaded.
class EffectController final : public Component {
 public:
  using Data = VignetteEffect::VignetteEffectData;
  static constexpr char EFFECT_DATA_KEY[] = "EffetcDataKey";
  // The one that was created first.
  static inline Ref<EffectController> Instance;

  static void Describe(Description<EffectController>& type);

  // Returns the stored settings. If there are none, all values are false or 0.
  Data CurrentEffectData() const;
  void SetCurrentEffectData(const Data& effectData);
  void SetVignetteEffect(const Data& effectData, const Callback<>& onComplete = {});

  void OnCreated() override;

 private:
  Ref<VignetteView> _vignetteView;
  Ref<Signals> _signalBus;
};
