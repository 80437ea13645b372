#pragma once

#include <string>
#include <string_view>
#include <vector>

// A sheet that the designers' tools write rows into.
class Worksheet {
 public:
  explicit Worksheet(std::string_view csv);

  // {"at": "B3", "values": [..]}; without "at" the row is appended. False, and no change, for anything else.
  bool Take(std::string_view posted);
  std::string ToCsv() const;

 private:
  std::vector<std::vector<std::string>> rows;
};
