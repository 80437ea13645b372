#include "tools/host/WrongPasswords.h"

#include "engine/cloud/SignedToken.h"

namespace {

constexpr int kMaxWrong = 20;
constexpr int kWaitSeconds = 10 * 60;
constexpr const char* kWrong = "wrongPasswords";
constexpr const char* kUntil = "wrongUntil";

}  // namespace

// Somebody can try any number of names, and must not fill the database with counts. So there are only a million of
// them, and two names may share one.
std::string WrongPasswords::PlaceOf(const std::string& name) {
  constexpr size_t kDigits = 5;
  return "Server/accounts/WrongPasswords/" + SignedToken::MarkOf(name).substr(0, kDigits);
}

int WrongPasswords::CountTry(DocumentStore& store, const std::string& place) {
  // A conflict means that another try was counted at the same moment. So the limit is soon reached anyway.
  constexpr int kMaxConflicts = 10 * kMaxWrong;
  for (int conflicts = 0; conflicts < kMaxConflicts; ++conflicts) {
    const Document known = store.Find(place);
    const int64_t now = SignedToken::RealNow();
    const int64_t left = known[kUntil].AsInteger().value_or(0) - now;
    const int count = left > 0 ? known[kWrong].Int() : 0;
    if (count >= kMaxWrong) return int(left);
    if (store.Merge(known, {{kWrong, count + 1}, {kUntil, now + kWaitSeconds}})) return 0;
  }
  return kWaitSeconds;
}

void WrongPasswords::TakeBack(DocumentStore& store, const std::string& place) {
  store.Commit({.writes = {{WriteKind::Update, place, {{kWrong, FieldValue::Increment(-1)}}}}});
}

void WrongPasswords::Forget(DocumentStore& store, const std::string& place) {
  store.Commit({.writes = {{WriteKind::Delete, place}}});
}
