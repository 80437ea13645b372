#pragma once

#include <cstdint>
#include <map>
#include <string>

class Transaction;
struct LBUserDetail;

// The lives that players give each other. Each waits as one field of the receiver's document: the Unix second of its
// sending, and "<helper's id>:<helper's name>". Offline nothing is done, and no failure is reported.
namespace LifeReqSendGetFunctionality {

using Lives = std::map<int64_t, std::string>;

// The signed-in player's own; made on first need.
Lives& LivesData();
bool IsLivesDataNull();
void InitializeLivesData();
int GetLivesDocDataCount();

// `userId` gets a life from `helpUserId`. Time 0 is now; a second that is taken gives way to the next free one.
void AddLifeRequest(const std::string& userId, const std::string& helpUserId, int64_t time = 0);
// The same as a part of the transaction that records the help, so that neither happens alone.
void AddLifeRequest(Transaction& transaction, const std::string& userId, const LBUserDetail& helper, int64_t time = 0);
// A document goes with its last field.
void RemoveLifeRequest(const std::string& userId, int64_t time);
void RemoveLifeRequests(const std::string& userId, int maxRemoveLives);
void DeleteLifeRequestOf(const std::string& userId);
inline void ResetAllInNew() {}

}  // namespace LifeReqSendGetFunctionality
