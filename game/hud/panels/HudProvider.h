#pragma once

#include "game/hud/panels/SceneButtonsUIController.h"
#include "game/ports/HudPort.h"

// Implements HudPort, through which code that can't include game/hud uses the HUD. Without a main scene there is no
// HUD. Calls then have no effect, and callbacks run at once.
class HudProvider final : public Tracked, public HudPort {
 public:
  HudProvider() { Provide(this); }

  bool IsAllUIButtonHidden() const override { return Hud() && Hud()->IsAllUIButtonHidden(); }
  void PlayEventCollectionEffects(Callback<> done) override {
    Hud() ? Hud()->PlayEventCollectionEffects(done) : done();
  }
  void ShowButtons(bool force) override {
    if (Hud()) Hud()->ShowButtons(force);
  }
  void Reveal() override {
    if (Hud()) Hud()->Reveal();
  }
  void HideAllPanels() override {
    if (Hud()) Hud()->HideAllPanels();
  }
  void TurnOnUIBlackBackShadow(bool on) override {
    if (Hud()) Hud()->TurnOnUIBlackBackShadow(on);
  }
  void HideDownloadButton() override {
    if (Hud()) Hud()->HideDownloadButton();
  }
  void HideAllFor(std::string_view key) override {
    if (Hud()) Hud()->HideAllFor(key);
  }
  void ShowAllFor(std::string_view key) override {
    if (Hud()) Hud()->ShowAllFor(key);
  }
  void ShowOnlyCountersFor(std::string_view key) override {
    if (Hud()) Hud()->ShowOnlyCountersFor(key);
  }

 private:
  static SceneButtonsUIController* Hud() { return SceneButtonsUIController::Instance; }
};
