#pragma once

#include "engine/objects/Component.h"
#include "game/shell/localisation/TermParameters.h"

// Replaces "{[PlayerName]}" and "{[NUM PLAYERS]}" in translated texts.
class LocalizationParameterManager final : public Component, public I_ParameterProvider {
 public:
  std::optional<std::string> GetParameterValue(std::string_view name) const override;

  void OnEnabled() override;
  void OnDisabled() override { TermParameters::Remove(this); }
};
