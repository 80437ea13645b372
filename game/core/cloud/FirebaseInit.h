#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

// Starts the cloud services and tells when they can be used. The services themselves are `Documents` and `Cloud` in
// engine/cloud/.
namespace FirebaseInit {

// Starts the cloud. The promise resolves after one attempt, and at once if there is no network or the cloud has started
// already. Ask IsInitSuccess whether it worked.
Promise<> InitFirebase();
// Makes one attempt to start the cloud, even without a network. `done` gets true if the cloud has started.
void Start(Callback<bool> done);
bool IsInitSuccess();
inline bool IsFirebaseInitDone() { return IsInitSuccess(); }

// Calls `action` when the cloud has started, or at once if it has started already. An owner can have only one such
// action: a second one is ignored.
void AddFirebaseInitAction(Owner owner, std::function<void()> action);
// Calls `action` as soon as the cloud has started and there is a network. An owner can have several such actions.
void AddOnlineAction(Owner owner, std::function<void()> action);
void RemoveFirebaseInitAction(Owner owner);
void RaiseFirebaseInitAction();

}  // namespace FirebaseInit
