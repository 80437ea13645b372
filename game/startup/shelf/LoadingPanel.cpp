/*
 * Keeps one shared loading symbol, which is created on first use and later only switched on and
 * off. Activating it starts Turn, and deactivating it stops the routine.
 */
#include "game/startup/shelf/LoadingPanel.h"

#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"

REGISTER(LoadingPanel);

namespace {

constexpr char kTemplatePath[] = "Templates/MainUI/LoadingPanel";

}  // namespace

void LoadingPanel::Describe(Description<LoadingPanel>& type) {
  type.Field("TurnPerSecond", &LoadingPanel::TurnPerSecond)
      .Field("Step", &LoadingPanel::Step)
      .Field("LoaderImage", &LoadingPanel::LoaderImage);
}

void LoadingPanel::Show() {
  // Looked up again whenever the reference is null, for instance after the old canvas was deleted.
  if (!_defaultCanvas) _defaultCanvas = Scenes::Find(DefaultCanvasName);
  if (!Instance && _defaultCanvas) Instance = GameObject::Spawn(kTemplatePath, _defaultCanvas);
  if (Instance) Instance->SetActive(true);
}

void LoadingPanel::Hide() {
  if (Instance) Instance->SetActive(false);
}

void LoadingPanel::OnEnabled() { Run(Turn()); }

Routine LoadingPanel::Turn() {
  for (int step = 1;; step = (step + 1) % Step) {
    // With a Step of 12, step 1 gives -30 degrees, step 11 gives -330 and step 0 gives 0. At 12
    // steps a second, a full turn takes one second.
    LoaderImage->Object().SetLocalAngle(-360.0f * float(step) / float(Step));
    co_await Seconds(1 / TurnPerSecond);
  }
}
