#include "game/meta/cutscenes/engine/InvisibleSkipButton.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"

REGISTER(InvisibleSkipButton);

void InvisibleSkipButton::Describe(Description<InvisibleSkipButton>& type) {
  type.Inject(&InvisibleSkipButton::_cutsceneManager)
      .Inject(&InvisibleSkipButton::_signalBus)
      .Field("Button", &InvisibleSkipButton::Button);
}

void InvisibleSkipButton::OnCreated() {
  Button->OnClick.Add(this, &InvisibleSkipButton::OnClick);
  _signalBus->Subscribe<CutsceneSignal>(this,
                                        [this](const CutsceneSignal& signal) { Object().SetActive(signal.IsStarted); });
  Object().SetActive(false);
}

void InvisibleSkipButton::OnClick() {
  if (--minClickrequired > 0) return;
  minClickrequired = kTapsToSkip;
  if (MansionChatWindow::SkipIfShown()) return;
  _cutsceneManager->SkipCutscene();
}
