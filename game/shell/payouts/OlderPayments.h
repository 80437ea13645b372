#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

struct PaidNote;

// What remains of the notes of gifts once all devices have had time to hear of them: who has paid which gift, and in
// which rounds.
class OlderPayments {
 public:
  OlderPayments() = default;
  explicit OlderPayments(const std::string& text);
  std::string ToText() const;

  void Add(const PaidNote& note);
  void Add(const OlderPayments& others);
  // Those of before that.
  void Forget(int64_t second);

  // By the installation that the note names.
  bool Has(const PaidNote& note) const;
  bool HasAllOf(const OlderPayments& others) const;
  // By any installation but that one.
  bool IsPaid(const PaidNote& gift, const std::string& except = {}) const;

 private:
  // Its start, its end, and when it was paid last: some prizes are fetched long after their event. In Unix seconds.
  using Round = std::array<int64_t, 3>;
  using Gifts = std::map<std::string, std::vector<Round>>;

  void Add(const std::string& by, const std::string& gift, Round round);
  bool Has(const std::string& by, const std::string& gift, const Round& round) const;

  std::map<std::string, Gifts> paid;
};
