#pragma once

#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

// Where a popup shows one team's name and badge.
struct TeamTabClass {
  static void Describe(Description<TeamTabClass>& type) {
    type.Field("nametextbox", &TeamTabClass::nametextbox).Field("img", &TeamTabClass::img);
  }

  Ref<Text> nametextbox;
  Ref<Image> img;
};
