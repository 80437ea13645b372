/*
 * Requests the tracking permission on iOS at the first start, and remembers in MyDB that the
 * player has answered.
 */
#include "game/core/services/IOS_Transparency.h"

#include "engine/device/Permissions.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "game/core/store/MyDB.h"

REGISTER(IOS_Transparency);

namespace {

bool IsIOS() { return Device::Current().platform == Platform::IOS; }

}  // namespace

void IOS_Transparency::OnEnabled() {
  IsFirstStart = IsIOS() && !MyDB::HasKey(IOS_TransparencyAsked);
  if (IsFirstStart) RequestAuthorizationTracking();
}

void IOS_Transparency::RequestAuthorizationTracking() {
  if (!IsIOS()) return Log::Warning("The tracking-permission dialog was requested on a platform other than iOS.");
  Permissions::Current().Request(Permission::Tracking).Then(Forever(), [](bool) {
    // The answer itself is ignored, so a refusal also ends the asking. Until there is an answer,
    // the next start asks again.
    MyDB::SETDATA(IOS_TransparencyAsked, 1);
  });
}
