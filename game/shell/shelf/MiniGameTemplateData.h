#pragma once

#include "engine/objects/Template.h"

// Holds the template of a mini game.
struct MiniGameTemplateData {
  static void Describe(Description<MiniGameTemplateData>& type) {
    type.Field("miniGameTemplate", &MiniGameTemplateData::miniGameTemplate);
  }

  TemplatePtr miniGameTemplate;
};
