/*
 * Turns rewards that are stored under several older keys into notes, once. Take deletes each key
 * as it reads it, so a second call finds none of them and returns false. After a call that
 * returned true, the rewards are only in `notes`, and the caller must keep them.
 */
#include "game/shell/purse/OlderReceipts.h"

#include "engine/json/Json.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"

namespace {

using Rewards = std::vector<ItemAmountPair>;

struct Untold {
  static void Describe(Description<Untold>& type) { type.Field("items", &Untold::items).Field("name", &Untold::name); }

  Rewards items;
  std::string name;
};

struct KeptPayment {
  static void Describe(Description<KeptPayment>& type) {
    type.Field("id", &KeptPayment::id).Field("sources", &KeptPayment::sources).Field("rewards", &KeptPayment::rewards);
  }

  // "<installation>/<number>".
  std::string id;
  std::vector<std::string> sources;
  Rewards rewards;
};

// Returns an empty value if the text can't be read as T. The key is deleted in that case too.
template <class T>
T Take(const char* key) {
  const auto taken = Json::Read<T>(SPrefs::GetString(key));
  SPrefs::DeleteKey(key);
  return taken.value_or(T());
}

}  // namespace

bool OlderReceipts::MoveInto(std::vector<PaidNote>& notes) {
  constexpr const char* kKeys[] = {"UntoldRewards", "UntoldReward", "KeptPayments", "EventPaymentsToShow"};
  if (std::ranges::none_of(kKeys, &SPrefs::HasKey)) return false;
  // Below those that are given now.
  int number = 0;
  const auto add = [&](const Rewards& items, std::vector<std::string> sources) {
    // Empty lists are left out and use up no number. Two filled entries in "UntoldRewards" get -1
    // and -2, and a filled "UntoldReward" then gets -3.
    if (!items.empty())
      notes.push_back(
          {.by = Installation::Name(), .rewards = items, .receipt = --number, .sources = std::move(sources)});
  };
  for (const Untold& reward : Take<std::vector<Untold>>("UntoldRewards")) add(reward.items, {reward.name});
  const Rewards oldest = Take<Rewards>("UntoldReward");
  add(oldest, {SPrefs::GetString("UntoldRewardName")});
  const Rewards sum = Take<Rewards>("EventPaymentsToShow");
  add(sum, Take<std::vector<std::string>>("EventPaymentsFrom"));
  // Only now, because the name was still needed for the note above.
  for (const char* const key : {"UntoldRewardName", "EventPaymentsSince"}) SPrefs::DeleteKey(key);
  for (const KeptPayment& payment : Take<std::vector<KeptPayment>>("KeptPayments")) {
    // The slash keeps similar names apart: for an installation "A1", "A1/7" matches but "A10/7"
    // doesn't. Payments that don't match are dropped.
    if (payment.id.starts_with(Installation::Name() + "/")) add(payment.rewards, payment.sources);
  }
  // Also true if the keys existed but gave no note.
  return true;
}
