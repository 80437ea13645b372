#include "game/liveops/framework/register/EventServices.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Template.h"
#include "game/liveops/framework/register/LiveEvents.h"

REGISTER(EventServices);

void EventServices::OnCreated() {
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.service) Assets::Load<Template>(event.service)->Spawn(&Object());
  }
}
