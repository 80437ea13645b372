#pragma once

#include <string>
#include <vector>

// Lets a program that has already started run tests for others; main.cpp says why. The caller sends its command line,
// its folder and its standard streams through a socket, and gets the exit code back.
namespace ReadyTests {

struct Call {
  std::vector<std::string> words;
  int line;
};

// Creates a socket at the path `place` and returns it. Returns a negative number if that fails.
int OpenDoor(const char* place);
// Reads the call that arrives on the socket `line`. From then on this process uses the caller's folder, input and
// output.
Call Take(int line);
void Answer(int line, int code);

// Has a command line run by the program that waits at `place`. Returns the exit code, or a negative number if no
// program waits there.
int Ask(const std::string& place, int count, char** words);

}  // namespace ReadyTests
