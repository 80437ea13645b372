#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/shell/helpers/ItemAmountPair.h"

// What a player gets once in a time: the day's gift, an event's prize. A device pays it at once, with or without a
// network, and notes it here; the notes travel with the balances. Where two devices have paid the same, the one that
// comes to the copy later takes its own payment back, so that the purse holds it once. What is paid for once, and could
// be paid for on both, is a gift of less than nothing.
namespace GivenOnce {

using Rewards = std::vector<ItemAmountPair>;

inline constexpr char Key[] = "GivenOnce";

inline Event<> OnNoted;

// Of this installation, as many computers give the same name.
std::string OwnName();

// Two payments of one gift are the same when their times overlap.
struct Time {
  static Time Today();
  static Time Until(DateTime end);
  static Time ForGood();

  DateTime from;
  DateTime until;
};

// In the step that stores its claim.
void Note(std::string_view gift, const Time& time, const Rewards& rewards);
// On any device, as far as this one knows; now, or in that time.
bool IsGiven(std::string_view gift);
bool IsGiven(std::string_view gift, const Time& time);
// When it can be given again: at that moment, or once all the times have ended that hold it.
DateTime DueFrom(std::string_view gift, DateTime moment);
// What is free may change no balance, and his other device must not give it again.
bool HasUnsaved();

// Before the balances in that document of the copy are merged.
void TakeBackWhatIsTwice(const Fields& document);
// Of what was paid here since then, in Unix seconds: what another device had paid before.
Rewards TakenBackSince(int64_t paid);
std::string Join(const std::string& own, const std::string& theirs);

}  // namespace GivenOnce
