#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/shell/helpers/ItemAmountPair.h"

// Pays the player. A gift is only paid once on all of the player's devices, and the player is only told once.
//
//   const Payouts::Receipt paid =
//       Payouts::Pay("WelcomeBack", Payouts::Round::Today(), rewards, "Welcome Back Rewards!");
//   ..                   // Show the rewards.
//   paid.MarkTold();
//
// A device pays at once, even without a network. If two devices have paid the same gift in the same round, the one that
// syncs later takes its own payment back, and doesn't tell the player about it.
namespace Payouts {

using Items = std::vector<ItemAmountPair>;

// For how many days a payment is remembered, after its round and after the payment itself. Even a device that wasn't
// used for weeks doesn't pay the same gift again.
inline constexpr int DaysRemembered = 35;

// The time for which a gift is paid. If two payments of a gift have overlapping rounds, they count as the same payment.
struct Round {
  static Round Today();
  static Round Until(DateTime end);
  // For a gift whose claim is also stored elsewhere, for example by a quest or a pass. So it is enough to remember the
  // payment until all devices have synced.
  static Round ForGood();
  // For a gift whose claim isn't stored anywhere else, such as a purchase.
  static Round ForAYear();

  DateTime from;
  DateTime until;
};

// A payment that the player hasn't seen yet. Keep a copy of the receipt while a screen shows the payment, and call
// MarkTold afterwards. If all copies are gone without that, or if the game has ended, the main screen shows the
// payment.
class Receipt {
 public:
  // Adds another payment to this receipt, if one screen shows both.
  Receipt& operator+=(const Receipt& other);
  // Call this when the player has seen the payment.
  void MarkTold() const;
  // False for an empty receipt. A screen without a payment may show items that are not in the player's wallet.
  bool IsOfPayment() const { return !held.empty(); }

 private:
  friend Receipt AddReceipt(const Items& items, std::string_view source);
  struct Held;
  std::vector<std::shared_ptr<const Held>> held;
};

// These two add the items to the wallet at once. The second one also notes that `gift` was claimed. `source` is the
// text key that tells the player where the items come from. It may be empty.
Receipt Pay(const Items& items, std::string_view source);
Receipt Pay(std::string_view gift, const Round& round, const Items& items, std::string_view source);

// Only notes that the gift was claimed. Pay the items in the same frame, so that both can be taken back together. You
// can also note a price as a negative amount, such as -900 coins. If two devices have paid it, one of them gets its
// coins back.
void NoteClaimed(std::string_view gift, const Round& round, const Items& items);
// Calls `deliver`, and returns the items that Pay has paid during the call.
Items PaidWhile(const std::function<void()>& deliver);
// Like Pay, but for items that are in the wallet already.
Receipt AddReceipt(const Items& items, std::string_view source);

// These two tell whether any device has paid the gift, as far as this one knows. The first one asks for the present
// moment, the second one for a round. If a gift is claimed with Round::ForGood, ask with ForGood too, because that
// round ends after a day.
bool IsPaid(std::string_view gift);
bool IsPaid(std::string_view gift, const Round& round);
// Returns the time from which the gift can be paid again. This is `moment`, or the end of the paid rounds that contain
// it.
DateTime DueFrom(std::string_view gift, DateTime moment);

// The payments that the player hasn't seen on any device.
struct Untold {
  Items items;
  std::vector<std::string> sources;
};
Untold GetUntold();
void MarkAllTold();

// The rest of this file is for the cloud save, which has full notes of the latest payments (Key) and the short form of
// older ones (OlderKey). `known` is what the cloud save had after the last sync.
inline constexpr char Key[] = "GivenOnce";
inline constexpr char OlderKey[] = "GivenBefore";
inline constexpr size_t MostCharacters = 50'000;
inline Event<> OnChanged;
struct CloudNotes {
  bool operator==(const CloudNotes&) const = default;

  std::string notes;
  std::string older;
};
// Returns what this device would write to the cloud save. If there is nothing new, this is `known`.
CloudNotes NotesForCloud(const CloudNotes& known);
bool HasNews(const CloudNotes& known);
// Shortens old notes as soon as the cloud save has their short form too. Any other note stays complete, however old it
// is, because this device may still have to take the payment back.
void Shrink(const CloudNotes& known);
// These two merge the notes of this device with those in the cloud save.
std::string MergeNotes(const std::string& own, const std::string& theirs, const std::string& known);
std::string MergeOlderPayments(const std::string& own, const std::string& theirs);
// Finds the gifts that another device had paid before this one. Marks this device's payments of them as taken back, and
// returns the items, which the caller must remove from the wallet.
Items TakeBackDuplicates(const CloudNotes& theirs);

}  // namespace Payouts
