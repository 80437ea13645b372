#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/shell/helpers/ItemAmountPair.h"

// What the player is paid: once on all his devices, and told once.
//
//   const Payouts::Receipt paid = Payouts::Pay("WelcomeBack", Payouts::Round::Today(), rewards, "Welcome Back
//   Rewards!");
//   ..                                                       // a show may hold it
//   paid.Told();
//
// A device pays at once, with or without a network. Where two have paid the same gift in the same round, the one that
// comes to the cloud copy later takes its own payment back, and does not speak of it.
namespace Payouts {

using Items = std::vector<ItemAmountPair>;

// For so long after its round, and after itself, a payment is known, also to a device that has lain in a drawer.
inline constexpr int DaysRemembered = 35;

// Two payments of one gift are the same when their rounds overlap.
struct Round {
  static Round Today();
  static Round Until(DateTime end);
  // Something else tells for good that it was claimed, such as a quest or a pass, as soon as the devices have met.
  static Round ForGood();
  // Nothing but the round itself tells that it was claimed.
  static Round ForAYear();

  DateTime from;
  DateTime until;
};

// Copies are one. When the last is gone and the player has not been told, or the game has ended, home tells him.
class Receipt {
 public:
  // Joins the two payments, so that they are shown together.
  Receipt& operator+=(const Receipt& other);
  // The player has seen the payment.
  void MarkTold() const;

 private:
  friend Receipt AddReceipt(const Items& items, std::string_view source);
  struct Held;
  std::vector<std::shared_ptr<const Held>> held;
};

// The items are in the wallet when the call returns. `source` is the term of what pays; it may be empty.
Receipt Pay(const Items& items, std::string_view source);
Receipt Pay(std::string_view gift, const Round& round, const Items& items, std::string_view source);

// The halves of it, where they stand apart. A claim belongs to all that is paid in its frame. What is paid for once,
// and could be paid for on both devices, is a gift of less than nothing.
void NoteClaimed(std::string_view gift, const Round& round, const Items& items);
// What is paid while that runs.
Items PaidWhile(const std::function<void()>& deliver);
// For what is in the wallet already.
Receipt AddReceipt(const Items& items, std::string_view source);

// On any device, as far as this one knows; now, or in that round. Who has claimed it for good asks for good.
bool IsPaid(std::string_view gift);
bool IsPaid(std::string_view gift, const Round& round);
// When it can be paid again: at that moment, or once all the rounds have ended that hold it.
DateTime DueFrom(std::string_view gift, DateTime moment);

// What nobody has told him of yet, on any of his devices.
struct Untold {
  Items items;
  std::vector<std::string> sources;
};
Untold GetUntold();
void MarkAllTold();

// Key and what follows are for the cloud copy. It has the payments of the last days whole, and of the older ones that
// they were made. `known` is what both last had.
inline constexpr char Key[] = "GivenOnce";
inline constexpr char OlderKey[] = "GivenBefore";
inline constexpr size_t MostCharacters = 50'000;
inline Event<> OnChanged;
struct CloudNotes {
  bool operator==(const CloudNotes&) const = default;

  std::string notes;
  std::string older;
};
CloudNotes NotesForCloud(const CloudNotes& known);
bool HasNews(const CloudNotes& known);
// Whatever the copy lacks stays whole here, however old it is: it may have to be given back.
void Shrink(const CloudNotes& known);
std::string MergeNotes(const std::string& own, const std::string& theirs, const std::string& known);
std::string MergeOlderPayments(const std::string& own, const std::string& theirs);
// Strikes what another device had paid before, and gives it, to be taken off the wallet.
Items TakeBackDuplicates(const CloudNotes& theirs);

}  // namespace Payouts
