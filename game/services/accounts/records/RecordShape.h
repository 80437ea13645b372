#pragma once

#include <string_view>

#include "engine/cloud/FieldValue.h"

struct Document;

// One line in the log for a document that lacks a key of its record, or holds what the record could not take.
// `taken` is the record that was made of it, written out again.
void WarnOfWrongShape(std::string_view kind, const Document& document, const Fields& taken);
