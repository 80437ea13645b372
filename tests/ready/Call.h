#pragma once

#include <string>
#include <vector>

// How a test is asked of the program that stands ready: its words, the folder and where its output goes travel there,
// its exit code comes back.
namespace ReadyTests {

struct Call {
  std::vector<std::string> words;
  int line;
};

// Negative when it fails.
int OpenDoor(const char* place);
// Takes on the caller's folder, input and output.
Call Take(int line);
void Answer(int line, int code);

// The exit code; negative when nobody stands ready at that place.
int Ask(const std::string& place, int count, char** words);

}  // namespace ReadyTests
