/*
 * Reads three durations from the command's data and passes them to BlackFadeImage, which does the
 * fading.
 */
#include "game/meta/cutscenes/transitions/BlackFade.h"

#include "game/meta/cutscenes/transitions/BlackFadeImage.h"

REGISTER(BlackFade);

void BlackFade::Describe(Description<BlackFade>& type) { type.Inject(&BlackFade::blackImage); }

void BlackFade::ProcessCommandData() {
  BlackComeTime = commandData.GetFloatParam("BlackComeTime");
  BlackGoTime = commandData.GetFloatParam("BlackGoTime");
  IdleDuration = commandData.GetFloatParam("IdleDuration");
}

// The idle time is passed last, although it is spent between the two fades.
void BlackFade::Execute() { blackImage->DoFade(BlackComeTime, BlackGoTime, IdleDuration, Completion()); }

void BlackFade::Skip() { blackImage->Skip(); }
