/*
 * Opens a panel that explains one booster and keeps its close button locked for a moment.
 * SetBoosterDataAndOpen fills in the texts and the picture before it shows the panel.
 */
#include "game/services/monetisation/boosters/BoosterInfoPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"

REGISTER(BoosterInfoPopUp);

void BoosterInfoPopUp::Describe(Description<BoosterInfoPopUp>& type) {
  using Self = BoosterInfoPopUp;
  type.Field("panel", &Self::panel)
      .Field("closeButton", &Self::closeButton)
      .Field("title", &Self::title)
      .Field("description", &Self::description)
      .Field("boosterImage", &Self::boosterImage)
      .Call("ClosePanel", &Self::ClosePanel);
}

void BoosterInfoPopUp::SetBoosterDataAndOpen(Match3BoosterType booster) {
  BoosterInfoData::Explain(booster, *title, *description);
  boosterImage->SetSprite(BoosterInfoData::Get().GetSprite_WhiteStroke(booster));
  panel->SetActive(true);
  // The button works only after kCloseDelay, so that a quick extra tap can't close the panel at
  // once. ClosePanel locks it again.
  closeButton->SetInteractable(false);
  Tween::After(this, kCloseDelay, [this] { closeButton->SetInteractable(true); });
}

void BoosterInfoPopUp::ClosePanel() {
  closeButton->SetInteractable(false);
  panel->SetActive(false);
}
