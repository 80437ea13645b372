/*
 * Chooses a tip for the coming level and fills the panel with it. OnStart asks the hint manager
 * for a tip, PictureOf finds the picture that fits it, and Show fills and activates that picture
 * and the card. The mode must be set first, because OnStart reads it once.
 */
#include "game/startup/loading/LoadingTutorialSelector.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/startup/loading/LoadingAnimation.h"
#include "game/startup/loading/LoadingTutorial.h"

REGISTER(LoadingTutorialSelector);

void LoadingTutorialSelector::Describe(Description<LoadingTutorialSelector>& type) {
  using Self = LoadingTutorialSelector;
  // Optional, so this reference can be null. OnStart then uses `mansionlogo` and shows no tip.
  type.InjectOptional(&Self::_loadingHintManger)
      .Field("Logo", &Self::Logo)
      .Field("card", &Self::card)
      .Field("TipText", &Self::TipText)
      .Field("MergeTutorials", &Self::MergeTutorials)
      .Field("ComboTutorial", &Self::ComboTutorial)
      .Field("DoubleClickTutorial", &Self::DoubleClickTutorial)
      .Field("BoosterTutorial", &Self::BoosterTutorial)
      .Field("DropSprites", &Self::DropSprites)
      .Field("ReplaceSprites", &Self::ReplaceSprites)
      .Field("_toMatch3", &Self::_toMatch3)
      .Field("mansionlogo", &Self::mansionlogo)
      .Field("backboard", &Self::backboard);
}

void LoadingTutorialSelector::OnStart() {
  if (!_toMatch3) return;
  levelInfo = FindLevelToLoad();
  if (!levelInfo) return;
  // The logo gets its sprite before the tip is looked up, because it stays on the panel if no tip
  // or picture is found.
  Logo->SetSprite(_loadingHintManger ? backboard : mansionlogo);
  const LoadingHint* const hint = _loadingHintManger ? _loadingHintManger->GetAvailableHint(*levelInfo) : nullptr;
  if (!hint) return;
  loadingHint = *hint;
  currenttutorialSelected = hint->HintType;
  Log::Info("LoadingHint Type: ", EnumName(currenttutorialSelected));
  _selected = PictureOf(*hint);
  if (_selected) Show(*hint);
}

LoadingTutorial* LoadingTutorialSelector::PictureOf(const LoadingHint& hint) const {
  switch (hint.HintType) {
    case LoadingHintType::Merge:
      // Merge is the only type with several pictures, so the tip's Id selects among them. An Id
      // that none of them has gives null, and OnStart then leaves the card alone.
      for (const Ref<LoadingTutorial>& picture : MergeTutorials) {
        if (picture->HintId == hint.Id) return picture;
      }
      return nullptr;
    case LoadingHintType::DoubleClick: return DoubleClickTutorial;
    case LoadingHintType::Booster: return BoosterTutorial;
    case LoadingHintType::Combo: return ComboTutorial;
    default: return nullptr;
  }
}

void LoadingTutorialSelector::Show(const LoadingHint& hint) {
  // The cast turns a negative Id into a huge number, so one test covers both ends: with 5 entries,
  // -1 and 5 are both reported. It comes before the changes below, so the logo is not hidden for a
  // tip without pictures.
  if (size_t(hint.Id) >= ReplaceSprites.size()) return Fault::Report(Concat("the tip ", hint.Name, " has no pictures"));
  if (!DropSprites.empty()) _selected->SetDropSprites(Random::Pick(DropSprites));
  _selected->SetReplaceSprites(ReplaceSprites[hint.Id].LazySprites);
  _selected->Object().SetActive(true);
  card->SetActive(true);
  const std::string text = Terms::Get(hint.Text);
  // A text equal to its own key counts as missing, and the label stays empty instead of showing
  // the key.
  TipText->SetText(text == hint.Text ? "" : text);
  Logo->SetEnabled(false);
}
