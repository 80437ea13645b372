#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"

// Sheets as spreadsheet programs write them. A field in quotes may hold separators, line breaks and doubled quotes.
namespace Csv {

using Row = std::vector<std::string>;

// Empty lines and a byte order mark are passed over; a quote that is never closed runs to the end.
std::vector<Row> Parse(std::string_view text, char separator = ',');
// The rows below the first as a list of objects, named by the first, for Json::FromNode. Empty cells are left out.
Json::Node ParseRecords(std::string_view text, char separator = ',');

std::string Write(const std::vector<Row>& rows, char separator = ',');

}  // namespace Csv
