#pragma once

#include <cstdint>
#include <map>
#include <string>

// The lives that players give each other. Each waits as one field of the receiver's document: the Unix second of its
// sending, and "<helper's id>:<helper's name>". Deeds put them there. Offline nothing is done, and no failure is
// reported.
namespace LifeReqSendGetFunctionality {

using Lives = std::map<int64_t, std::string>;

// The signed-in player's own; made on first need.
Lives& LivesData();
bool IsLivesDataNull();
void InitializeLivesData();
int GetLivesDocDataCount();

// A document goes with its last field.
void RemoveLifeRequest(const std::string& userId, int64_t time);
void RemoveLifeRequests(const std::string& userId, int maxRemoveLives);
void DeleteLifeRequestOf(const std::string& userId);
inline void ResetAllInNew() {}

}  // namespace LifeReqSendGetFunctionality
