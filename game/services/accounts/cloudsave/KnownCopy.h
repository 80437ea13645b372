#pragma once

#include <optional>
#include <string>

#include "engine/cloud/Document.h"

// What this device knows of its player's cloud copy, also in a later run. Whatever else stands there, another device
// has written.
namespace KnownCopy {

// It has read or written this text of the document, or there is none.
bool Has(const Document& stored);
// Before a write, and after a read.
void Note(const std::string& name, const Fields& content);

// How much of a resource the copy held when this device last read or wrote it.
std::optional<int> Balance(const std::string& key);
void NoteBalances(const Fields& globalData);

void Forget();

}  // namespace KnownCopy
