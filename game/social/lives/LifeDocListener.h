#pragma once

#include <cstdint>
#include <string>

// Follows the signed-in player's lives document into LifeReqSendGetFunctionality::LivesData. It only ever adds.
namespace LifeDocListener {

// Does nothing when that player's document has been read and is being followed.
void ListenLivesMails(const std::string& userId);
bool IsMailsLoaded();
// The life has been collected: a snapshot that still holds it must not bring it back.
void Forget(int64_t time);

}  // namespace LifeDocListener
