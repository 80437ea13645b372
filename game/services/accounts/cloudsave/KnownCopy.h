#pragma once

#include <optional>
#include <string>

#include "engine/cloud/Document.h"

// What this device knows of its player's cloud copy, also in a later run. Whatever else stands there, another device
// has written.
namespace KnownCopy {

// It has read or written this text of the document.
bool Has(const Document& stored);
// That document has stood there for certain, and not only been sent, since all were last noted anew.
bool HasStood(const std::string& name);
void NoteStanding(const std::string& name);
// Before a write, and after a read.
void Note(const std::string& name, const Fields& content);
// Before all documents are noted anew.
void ForgetTexts();

// How much of a resource, or of other savings, the copy held when this device last read or wrote it.
std::optional<int> Balance(const std::string& key);
// Those balances are the player's own now. Before the first save there are none.
bool HasPurse();
// The saved records in it, as one text: empty when this device has never shared any, none when that is not known.
std::optional<std::string> Records();
// A room's states, a guest's choice, a live event, what he has been told of or given once, as they stood in that field
// of it; empty when that is not known.
std::string Look(const std::string& field);
// Of any document: its balances, the records and the looks.
void NoteShares(const Fields& content);
// After a write of it that has failed.
void ForgetShares(const Fields& content);

void Forget();

}  // namespace KnownCopy
