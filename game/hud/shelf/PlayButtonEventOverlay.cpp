/*
 * Switches the overlay object off when the component starts. The reference must be set, because
 * OnStart doesn't check it.
 */
#include "game/hud/shelf/PlayButtonEventOverlay.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(PlayButtonEventOverlay);

void PlayButtonEventOverlay::Describe(Description<PlayButtonEventOverlay>& type) {
  type.Field("deliveryEventOverlay", &PlayButtonEventOverlay::deliveryEventOverlay);
}

void PlayButtonEventOverlay::OnStart() { deliveryEventOverlay->SetActive(false); }
