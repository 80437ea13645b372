#pragma once

#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

// A team's name and badge in a popup.
struct TeamTabClass {
  static void Describe(Description<TeamTabClass>& type) {
    type.Field("nametextbox", &TeamTabClass::nametextbox).Field("img", &TeamTabClass::img);
  }

  Ref<Text> nametextbox;
  Ref<Image> img;
};
