#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/web/WebTransport.h"

// Shared by the real servers in tools/ and by FakeWeb, so that both serve files and simulate errors in the same way.

// An error that a test makes a server simulate: {.slow = 2, .cutOff = true}.
struct Trouble {
  // The answer takes so many seconds. Its body arrives bit by bit in that time.
  float slow = 0;
  // The body has the right length, but wrong bytes.
  bool broken = false;
  // The connection ends in the middle of the body.
  bool cutOff = false;
  // The server sends this status instead of the answer, for example 403 or 503. If it is 0, the server sends the
  // answer.
  int refused = 0;
  // The server does not announce the size of the body.
  bool noLength = false;
  // For how many requests this applies. Negative for all.
  int times = -1;
};

class Troubles {
 public:
  // `pattern` is compared with the path below the served address. "*" stands for any text: "bundles/*.sum".
  void Add(std::string pattern, Trouble trouble) { rules.push_back({std::move(pattern), trouble}); }
  void Clear() { rules.clear(); }

  // Changes the answer by all rules that match the path. Returns what the caller must still simulate while it sends the
  // answer, such as a delay.
  Trouble Apply(const std::string& path, WebAnswer& answer);

 private:
  struct Rule {
    std::string pattern;
    Trouble trouble;
  };

  std::vector<Rule> rules;
};

// Returns a file from the folder. The status is 404 if there is none, and 403 if the path or a link leads out of the
// folder.
WebAnswer AnswerFromFolder(const std::filesystem::path& folder, std::string_view path);
