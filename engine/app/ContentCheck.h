#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Json {
class Node;
}
class Reading;

// A rule for content that no field's type can check, such as "every product has a price". Define it beside the code
// that reads the data, and report the JSON node that the author has to change:
//   const ContentRule kPrices([](Reading& faults) { .. faults.Complain(ware, "has no price"); });
class ContentRule {
 public:
  // Runs `check` once, after all files have been read.
  explicit ContentRule(void (*check)(Reading& faults));
  // Runs `checkFile` for each JSON file, also for those in bundles.
  explicit ContentRule(void (*checkFile)(const Json::Node& file, Reading& faults));
};

// Returns the message for a name that isn't in `known`. The message suggests the most similar name, or else lists all
// names that are directly in `folder`.
std::string NoSuchName(std::string_view written, const std::vector<std::string>& known, std::string_view folder);

// Checks all content of the running App, and returns what is wrong, one fault a line:
//  - Reads every asset, except pictures and sounds, which the content tools have made and checked.
//  - Builds every template and scene, but calls no OnCreated or other hook of the game.
//  - Reads the records that CHECK_CONTENT names. Of other JSON files only the syntax is checked.
//  - Runs every ContentRule.
// Then mounts each of the bundles in turn, and checks what it adds.
std::vector<std::string> CheckContent(const std::vector<std::filesystem::path>& bundles = {});

// Returns the bundles that the content tools have packed in this checkout.
std::vector<std::filesystem::path> PackedBundles();
