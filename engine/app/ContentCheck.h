#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Json {
class Node;
}
class Reading;

// What must hold between files, or of a value that its type cannot judge. It stands beside the data of which it speaks,
// and complains of the very node that an author has to change:
//   const ContentRule kPrices([](Reading& faults) { .. faults.Complain(ware, "has no price"); });
class ContentRule {
 public:
  // Once, when all files have been read.
  explicit ContentRule(void (*check)(Reading& faults));
  // For each JSON file as it is written, also in bundles.
  explicit ContentRule(void (*checkFile)(const Json::Node& file, Reading& faults));
};

// What to say of a name that is none of these: the nearest one, or else all of them that stand in the folder.
std::string NoSuchName(std::string_view written, const std::vector<std::string>& known, std::string_view folder);

// Reads all content of the running App strictly and gives what is wrong with it, one fault a line:
//  - every asset of every kind, but for pictures and sounds, which the content tools have made and checked;
//  - every template and scene, built asleep, so that no hook of the game runs;
//  - the records that CHECK_CONTENT names; of any other JSON file only the syntax;
//  - every ContentRule.
// Then the same with each of the bundles mounted in turn.
std::vector<std::string> CheckContent(const std::vector<std::filesystem::path>& bundles = {});

// The bundles that the content tools have packed in this checkout.
std::vector<std::filesystem::path> PackedBundles();
