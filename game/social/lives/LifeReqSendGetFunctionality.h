#pragma once

#include <cstdint>
#include <map>
#include <string>

// The lives that players give each other. Each life is a field in the receiver's document until it is accepted. The
// field's name is the Unix second at which the life was sent, and its value is "<helper's id>:<helper's name>". Deeds
// add these fields. Without a network the functions below change nothing, and failures are only logged.
namespace LifeReqSendGetFunctionality {

using Lives = std::map<int64_t, std::string>;

// The lives that wait for the signed-in player. Created on the first call.
Lives& LivesData();
bool IsLivesDataNull();
void InitializeLivesData();
int GetLivesDocDataCount();

// These two also delete the document if no field is left.
void RemoveLifeRequest(const std::string& userId, int64_t time);
void RemoveLifeRequests(const std::string& userId, int maxRemoveLives);
void DeleteLifeRequestOf(const std::string& userId);
inline void ResetAllInNew() {}

}  // namespace LifeReqSendGetFunctionality
