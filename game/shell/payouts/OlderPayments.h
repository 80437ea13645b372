#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

struct PaidNote;

// The short form of old payment notes. It only says which device has paid which gift, and for which rounds. By the time
// a note gets this form, all devices in use have read the full note.
class OlderPayments {
 public:
  OlderPayments() = default;
  explicit OlderPayments(const std::string& text);
  std::string ToText() const;

  void Add(const PaidNote& note);
  void Add(const OlderPayments& others);
  // Removes each payment that was made before the time `second`, in Unix seconds, and whose round had ended by then.
  void Forget(int64_t second);
  // Removes each payment that was made before the time `second`, even if its round still runs.
  void ForgetMadeBefore(int64_t second);

  // Whether the list says that the device `note.by` has paid this gift for this round.
  bool Has(const PaidNote& note) const;
  bool HasAllOf(const OlderPayments& others) const;
  // Whether any device has paid this gift for a round that overlaps the round in `gift`. Ignores payments of the device
  // `except`.
  bool IsPaid(const PaidNote& gift, const std::string& except = {}) const;

 private:
  // The start of the round, its end, and the time of the last payment, in Unix seconds. Some prizes are paid long after
  // their round.
  using Round = std::array<int64_t, 3>;
  using Gifts = std::map<std::string, std::vector<Round>>;

  void Add(const std::string& by, const std::string& gift, Round round);
  void Remove(const std::function<bool(const Round&)>& isOld);
  bool Has(const std::string& by, const std::string& gift, const Round& round) const;

  std::map<std::string, Gifts> paid;
};
