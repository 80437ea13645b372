#pragma once

#include <optional>
#include <string>

#include "engine/cloud/Document.h"
#include "game/shell/payouts/Payouts.h"

// What this device knows about the player's cloud save. It is stored, so it survives a restart.
//
// Each installation numbers its saves. Each document lists the last save of every installation that it includes. If it
// lists a save that this device has not read, it contains another device's work. The device's own number shows which of
// its saves have arrived, even if the answer was lost.
namespace LastSync {

// True if this device has read or written everything in the document.
bool Has(const Document& stored);
// True if this is a late answer, and the device has read or written newer data since.
bool IsOutdated(const Document& stored);
// True if the document has certainly existed in the cloud since the last ForgetArrivals. A save that was only sent does
// not count.
bool HasArrived(const std::string& name);
void ForgetArrivals();
void NoteRead(const Document& stored);

// Sets the number of a save to the next one, before the save is written over `found`.
void Number(Fields& written, const Document& found);
// Sets the number of a save of only a few fields to the next one. What another device has saved in the document stays
// unread.
void NumberNews(Fields& written, const Document& found);
// Remembers how the document looks if this save arrives.
void NoteSent(const std::string& name, const Fields& content);
// Call this when a sent save has arrived.
void NoteWritten(const std::string& name, const Fields& content);

// The saved records as they were after the last sync. Empty if there was none, nullopt if this is not known.
std::optional<std::string> Records();
// A field's text as it was after the last sync, or empty. Kept only for fields whose merge needs it: rooms, choices,
// events, payments, and things that the player is shown once.
std::string TextOf(const std::string& field);
Payouts::CloudNotes Payments();
// Remembers that these fields are now the same here and in the cloud.
void NoteShares(const Fields& content);

void Forget();

}  // namespace LastSync
