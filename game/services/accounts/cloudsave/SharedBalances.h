#pragma once

#include <string_view>

#include "engine/cloud/FieldValue.h"

// Syncs coins, stars, boosters and other balances between the player's devices. Each installation has a tally: how much
// it has added to each balance in total, minus what was spent on it. Only that installation changes its tally, and a
// balance is the sum of all tallies. The tallies are in the same document as the balances, so both arrive together.
//
// Code that earns or spends something need not report it. Whatever has changed in the store since the last merge goes
// into this device's tally.
namespace SharedBalances {

// Merges the other devices' tallies and stores the new balances. Documents may arrive late or more than once. If this
// device has never synced, the new balance is the larger of its own, and the cloud's plus what was bought here.
void Take(const Fields& document);
// Adds the tallies and the balances to the fields that are about to be written. `found` is what the document holds now.
void AddTo(Fields& written, std::string_view document, const Fields& found);

// Restores balances that a damaged disk has lost, as they were after the last merge.
void MendBalances();

// True if this device has synced its balances with the cloud save.
bool AreShared();
// True if a balance has changed since the last save that has arrived.
bool HaveUnsaved();

// Call this before the first merge of a new game. `wallet` has the balances with which every game begins, so only what
// the player has more counts as earned.
void BeginWith(const Fields& wallet);
// Forgets everything, because the device now uses another cloud save.
void Forget();

}  // namespace SharedBalances
