/*
 * Asks the manager for the time left of three kinds of unlimited booster and shows the icon and
 * time of the one that ends first. Refresh is the common path: the three events of UnlockPort lead
 * to it, and it is also handed to WaitForActivation at the start. It decides whether the face is
 * visible and then lets Init choose what is on it.
 */
#include "game/hud/widgets/PlayButtonOverlays.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/localisation/SimpleTimeUI.h"

REGISTER(PlayButtonUnlimitedBoosterOverlay);

using enum UnlimitedTypeEnum;

void PlayButtonUnlimitedBoosterOverlay::Describe(Description<PlayButtonUnlimitedBoosterOverlay>& type) {
  using Self = PlayButtonUnlimitedBoosterOverlay;
  type.Inject(&Self::_unlimitedTypeManager)
      .Field("face", &Self::face)
      .Field("simpleTimeUI", &Self::simpleTimeUI)
      .Field("boosterIcon", &Self::boosterIcon)
      .Field("bombAndRocketSprite", &Self::bombAndRocketSprite)
      .Field("MultiColorBoosterSprite", &Self::MultiColorBoosterSprite)
      .Field("doublePropellersSprite", &Self::doublePropellersSprite)
      .Call("Init", &Self::Init);
}

void PlayButtonUnlimitedBoosterOverlay::OnStart() {
  for (auto* const event :
       {&UnlockPort::OnUnlimitedActivated, &UnlockPort::OnUnlimitedExtended, &UnlockPort::OnUnlimitedFinished}) {
    event->Add(this, &PlayButtonUnlimitedBoosterOverlay::Refresh);
  }
  // The events tell only of changes from now on, so Refresh is also given to the manager for what
  // it has to report at the start.
  Run(_unlimitedTypeManager->WaitForActivation({this, &PlayButtonUnlimitedBoosterOverlay::Refresh}));
}

void PlayButtonUnlimitedBoosterOverlay::Refresh() {
  // With nothing running the face is hidden, so the old icon and time that Init leaves in place
  // are not seen.
  face->SetActive(IsAnyActive());
  Init();
}

void PlayButtonUnlimitedBoosterOverlay::Init() {
  int shortest = 0;
  // Finds the smallest time that isn't 0. With 0, 600 and 300 left, the first is skipped, 600 is
  // taken, then 300 replaces it and the propeller icon stays. At equal times the earlier one in
  // this list wins.
  for (const auto& [kind, sprite] :
       {std::pair(BombAndRocket, bombAndRocketSprite), std::pair(MultiColorBooster, MultiColorBoosterSprite),
        std::pair(Propeller, doublePropellersSprite)}) {
    const int left = _unlimitedTypeManager->GetRemainingTime(kind);
    if (left == 0 || (shortest > 0 && left >= shortest)) continue;
    shortest = left;
    boosterIcon->SetSprite(sprite);
  }
  // Zero here means that no kind had time left, so the clock keeps its last value.
  if (shortest > 0) simpleTimeUI->Set(shortest);
}

bool PlayButtonUnlimitedBoosterOverlay::IsAnyActive() const {
  return std::ranges::any_of(std::array{BombAndRocket, MultiColorBooster, Propeller},
                             [this](UnlimitedTypeEnum kind) { return _unlimitedTypeManager->IsActive(kind); });
}
