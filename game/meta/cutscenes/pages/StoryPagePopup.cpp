/*
 * Runs what the story page popups share. Opening fills the page, hides the HUD and makes the claim
 * button react after a delay, and closing brings the HUD back. A derived class supplies Fill and,
 * if it wants one, the delay.
 */
#include "game/meta/cutscenes/pages/StoryPagePopup.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"

void StoryPagePopup::Describe(Description<StoryPagePopup>& type) {
  type.Base<GamePopup>().Inject(&StoryPagePopup::_signalBus).Field("ClaimButton", &StoryPagePopup::ClaimButton);
}

void StoryPagePopup::OnPopupOpen() {
  if (const auto page = Data.Parameter<NewspaperData>(0)) Fill(*page);
  // Without this, a popup that is opened again would keep its old listener. With a delay of 1, a
  // tap after half a second does nothing.
  ClaimButton->OnClick.Clear();
  Tween::After(this, SecondsBeforeClaim(), [this] { ClaimButton->OnClick.Add(this, &StoryPagePopup::OnClaim); });
  _signalBus->Fire(SceneButtonsUI_DisplaySignal::CreateHideAll(Data.Name));
}

void StoryPagePopup::OnClose() {
  GamePopup::OnClose();
  Data.Callback();
  _signalBus->Fire(SceneButtonsUI_DisplaySignal::CreateShowAll(Data.Name));
}

void StoryPagePopup::ShowTerm(Text& label, const std::string& term) {
  label.SetTerm(term);
  label.Object().SetActive(!term.empty());
}

// An empty name and a picture that can't be loaded both end as a null sprite, so one check hides
// the image in both cases.
void StoryPagePopup::ShowPicture(Image& image, std::string_view folder, const std::string& name) {
  image.SetSprite(name.empty() ? nullptr : Assets::Load<Sprite>(Concat(folder, name)));
  image.Object().SetActive(image.GetSprite() != nullptr);
}
