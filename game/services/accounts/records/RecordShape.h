#pragma once

#include <string_view>

#include "engine/cloud/FieldValue.h"

struct Document;

// Writes a line to the log if `document` lacks a field of its record, or has a value of the wrong type. `taken` are the
// fields of the record that was read from it. `kind` is "player", for example.
void WarnOfWrongShape(std::string_view kind, const Document& document, const Fields& taken);
