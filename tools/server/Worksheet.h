#pragma once

#include <string>
#include <string_view>
#include <vector>

// A table in a CSV file, into which the designers' tools write rows over the network.
class Worksheet {
 public:
  explicit Worksheet(std::string_view csv);

  // Writes a row from {"at": "B3", "values": [..]}. Without "at" the row is added at the end. For any other text,
  // returns false and changes nothing.
  bool Take(std::string_view posted);
  std::string ToCsv() const;

 private:
  std::vector<std::vector<std::string>> rows;
};
