#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Reads all content of the running App strictly and gives what is wrong with it, one fault a line:
//  - every asset of every kind, but for pictures and sounds, which the content tools have made and checked;
//  - every template and scene, built asleep, so that no hook of the game runs;
//  - the records that CHECK_CONTENT names; of any other JSON file only the syntax.
// Then the same with each of the bundles mounted in turn.
std::vector<std::string> CheckContent(const std::vector<std::filesystem::path>& bundles = {});

// The bundles that the content tools have packed in this checkout.
std::vector<std::filesystem::path> PackedBundles();
