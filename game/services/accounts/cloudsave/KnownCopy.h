#pragma once

#include <optional>
#include <string>

#include "engine/cloud/Document.h"
#include "game/shell/payouts/Payouts.h"

// What this device knows of its player's cloud copy, also in a later run. Each document tells the number of the last
// save of each installation that it rests on. One that rests on a save which this device has not read holds another's
// work; and its own number there tells which of its saves have arrived, whatever the answer was.
namespace KnownCopy {

// Whether the document holds nothing that this device has not read or written.
bool Has(const Document& stored);
// The answer is late: more of it has been read or written since.
bool IsOutdated(const Document& stored);
// Whether the document has stood in the copy for certain, and not only been sent, since all were last noted anew.
bool HasStood(const std::string& name);
void ForgetStanding();
// Read, and so known from now on.
void NoteRead(const Document& stored);

// Gives what is about to be written over that document its number.
void Number(Fields& written, const Document& found);
// Numbers a save of a few fields, which leaves unread what another device has saved in that document.
void NumberNews(Fields& written, const Document& found);
// The document as it will stand once that save has arrived.
void NoteSent(const std::string& name, const Fields& content);
// The save that was noted as sent has arrived.
void NoteWritten(const std::string& name, const Fields& content);

// The saved records as both last had them, as one text: empty when this device has never shared any, none when that is
// not known.
std::optional<std::string> Records();
// A room's states, a guest's choice, a live event, what he has been told of or given once, as they last stood in that
// field for both; empty when that is not known.
std::string Look(const std::string& field);
Payouts::Copy Payments();
// This device and the copy both hold these fields now.
void NoteShares(const Fields& content);

void Forget();

}  // namespace KnownCopy
