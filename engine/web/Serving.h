#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/web/WebTransport.h"

// What the content server and the staged web share, so that both serve and misbehave alike.

// How an answer goes wrong: {.slow = 2, .cutOff = true}.
struct Trouble {
  // The answer takes so many seconds, and its body trickles in meanwhile.
  float slow = 0;
  // The body has its length, but the wrong bytes.
  bool broken = false;
  // The connection ends in the middle of the body.
  bool cutOff = false;
  // This status, such as 403 or 503, comes in place of the answer.
  int refused = 0;
  // The size is not told beforehand.
  bool noLength = false;
  // For so many requests; negative for all.
  int times = -1;
};

class Troubles {
 public:
  // The pattern is for the path below what is served; "*" stands for any text: "bundles/*.sum".
  void Add(std::string pattern, Trouble trouble) { rules.push_back({std::move(pattern), trouble}); }
  void Clear() { rules.clear(); }

  // Breaks or refuses the answer as all matching rules say together, and tells what is left to do on the way.
  Trouble Apply(const std::string& path, WebAnswer& answer);

 private:
  struct Rule {
    std::string pattern;
    Trouble trouble;
  };

  std::vector<Rule> rules;
};

// The file; 404 when there is none, 403 for a path or a link that leaves the folder.
WebAnswer AnswerFromFolder(const std::filesystem::path& folder, std::string_view path);
