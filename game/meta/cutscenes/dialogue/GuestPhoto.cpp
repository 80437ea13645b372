/*
 * Passes its episode and its `eyes` object to MakeoverStage whenever it is enabled, so a look
 * chosen since the last time can appear.
 */
#include "game/meta/cutscenes/dialogue/GuestPhoto.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"

REGISTER(GuestPhoto);

void GuestPhoto::Describe(Description<GuestPhoto>& type) {
  type.Field("episode", &GuestPhoto::episode).Field("eyes", &GuestPhoto::eyes);
}

void GuestPhoto::OnEnabled() { MakeoverStage::ShowGuestAsChosen(*eyes, episode); }
