#pragma once

#include <cstdint>
#include <string>

// Listens to the document with the lives for the signed-in player, and adds new ones to
// LifeReqSendGetFunctionality::LivesData. They stay there until `Forget` removes them.
namespace LifeDocListener {

// Starts listening. Does nothing if the document of this player has been read and is still listened to.
void ListenLivesMails(const std::string& userId);
bool IsMailsLoaded();
// Call this when the player has accepted the life of that second. Otherwise an older state of the document would bring
// it back.
void Forget(int64_t time);

}  // namespace LifeDocListener
