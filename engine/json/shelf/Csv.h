#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"

// Reads and writes tables as spreadsheet programs do. A field in quotes may contain separators, line breaks and doubled
// quotes.
namespace Csv {

using Row = std::vector<std::string>;

// Skips empty lines and a byte order mark. If a quote is never closed, the field goes on to the end of the text.
std::vector<Row> Parse(std::string_view text, char separator = ',');
// Returns a list with an object for each row but the first, which has the names of the members. Empty cells are left
// out. Json::FromNode can read the result into records.
Json::Node ParseRecords(std::string_view text, char separator = ',');

std::string Write(const std::vector<Row>& rows, char separator = ',');

}  // namespace Csv
