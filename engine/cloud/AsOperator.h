#pragma once

#include <optional>
#include <string>

// For the developers' tools, which also change what is not their player's: the calls made while one lives are the
// operator's, whom no rule holds back. It does nothing outside the development build, and a server knows no operator.
class AsOperator {
 public:
  AsOperator();
  ~AsOperator();
  AsOperator(const AsOperator&) = delete;

 private:
  std::optional<std::string> player;
};
