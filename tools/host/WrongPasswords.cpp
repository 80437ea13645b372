#include "tools/host/WrongPasswords.h"

#include "engine/cloud/SignedToken.h"
#include "engine/objects/Strings.h"

namespace {

constexpr int kMostWrong = 20;
constexpr int kWaitSeconds = 10 * 60;
// Somebody can try any number of names. So the counts have a million places, and two names may share one.
constexpr size_t kDigits = 5;

std::string PlaceOf(const std::string& whose) {
  return "Server/accounts/WrongPasswords/" + SignedToken::MarkOf(whose).substr(0, kDigits);
}

}  // namespace

int WrongPasswords::CountTry(DocumentStore& store, const std::string& whose) {
  // Each time another one was counted, so soon there are enough.
  constexpr int kMostConflicts = 10 * kMostWrong;
  for (int conflicts = 0; conflicts < kMostConflicts; ++conflicts) {
    const Document known = store.Find(PlaceOf(whose));
    const int64_t now = SignedToken::RealNow();
    const int64_t left = known["until"].AsInteger().value_or(0) - now;
    const int count = left > 0 ? known["count"].Int() : 0;
    if (count >= kMostWrong) return int(left);
    if (store.Merge(known, {{"count", count + 1}, {"until", now + kWaitSeconds}})) return 0;
  }
  return kWaitSeconds;
}

void WrongPasswords::TakeBack(DocumentStore& store, const std::string& whose) {
  store.Commit({.writes = {{WriteKind::Update, PlaceOf(whose), {{"count", FieldValue::Increment(-1)}}}}});
}
