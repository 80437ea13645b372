/*
 * Passes a command line, with the caller's folder and standard streams, to a process that waits on
 * a Unix socket, and brings back an exit code. The waiting side calls OpenDoor, then Take and
 * Answer on an accepted connection, while the caller does its whole part in Ask. A call is a
 * single message: the folder and then the words, each ended by a zero byte, with the three streams
 * attached as descriptors.
 */
#include "tests/ready/Call.h"

#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

constexpr size_t kLongestCall = 1 << 16;
constexpr int kStreams[] = {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO};
constexpr int kManyCallers = 64;

sockaddr_un AddressOf(const std::string& place) {
  sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
  // Leaves at least one byte of the zeroed array untouched, so the path always ends with a zero. A
  // longer path is cut off.
  place.copy(address.sun_path, sizeof address.sun_path - 1);
  return address;
}

// A message on the socket, with room for the caller's standard input, output and error.
struct Letter {
  // `head` points to members of this same object, so a Letter must not be copied or moved.
  explicit Letter(char* text, size_t length) : content{text, length} {
    head.msg_iov = &content;
    head.msg_iovlen = 1;
    head.msg_control = streams;
    head.msg_controllen = sizeof streams;
  }

  iovec content;
  alignas(cmsghdr) char streams[CMSG_SPACE(sizeof kStreams)]{};
  msghdr head{};
};

}  // namespace

int ReadyTests::OpenDoor(const char* place) {
  const int door = socket(AF_UNIX, SOCK_SEQPACKET, 0);
  const sockaddr_un address = AddressOf(place);
  // bind fails if the path exists, for instance as the socket of an earlier process.
  unlink(place);
  const bool open = bind(door, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
  return open && listen(door, kManyCallers) == 0 ? door : -1;
}

// Changes the whole process: its streams and its folder become those of the caller. It therefore
// suits a process that serves just one call, and it ends that process if the message is empty or
// brings no streams.
ReadyTests::Call ReadyTests::Take(int line) {
  std::string text(kLongestCall, '\0');
  Letter letter(text.data(), text.size());
  const ssize_t length = recvmsg(line, &letter.head, 0);
  const cmsghdr* const note = CMSG_FIRSTHDR(&letter.head);
  if (length <= 0 || !note) std::_Exit(EXIT_FAILURE);
  int given[std::size(kStreams)];
  std::memcpy(given, CMSG_DATA(note), sizeof given);
  for (size_t i = 0; i < std::size(kStreams); ++i) {
    // The descriptors arrive under new numbers. dup2 puts them in the place of this process's own
    // streams, after which the extra numbers are closed.
    dup2(given[i], kStreams[i]);
    close(given[i]);
  }

  Call call{.words = {}, .line = line};
  for (const char* word = text.data(); word < text.data() + length; word += std::strlen(word) + 1) {
    call.words.emplace_back(word);
  }
  // The first text is the caller's folder, so relative paths among the words mean the same here as
  // there.
  if (chdir(call.words.front().c_str()) != 0) std::_Exit(EXIT_FAILURE);
  call.words.erase(call.words.begin());
  return call;
}

void ReadyTests::Answer(int line, int code) {
  if (write(line, &code, sizeof code) != sizeof code) std::_Exit(EXIT_FAILURE);
}

// Returns -1 if nobody listens at `place` or the call can't be sent, and otherwise the code from
// Answer.
int ReadyTests::Ask(const std::string& place, int count, char** words) {
  const int line = socket(AF_UNIX, SOCK_SEQPACKET, 0);
  const sockaddr_un address = AddressOf(place);
  if (connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) return -1;

  char folder[4096];
  std::string text = getcwd(folder, sizeof folder) ? folder : "/";
  // The folder "/a" with the words "x" and "y" becomes "/a", "x" and "y" with a zero byte after
  // each, which is how Take splits them.
  for (int i = 0; i < count; ++i) text.append(1, '\0').append(words[i]);
  text += '\0';
  Letter letter(text.data(), text.size());
  cmsghdr* const note = CMSG_FIRSTHDR(&letter.head);
  note->cmsg_level = SOL_SOCKET;
  // Makes the kernel open the same three streams in the receiving process. As plain numbers they
  // would mean nothing there.
  note->cmsg_type = SCM_RIGHTS;
  note->cmsg_len = CMSG_LEN(sizeof kStreams);
  std::memcpy(CMSG_DATA(note), kStreams, sizeof kStreams);
  if (sendmsg(line, &letter.head, 0) < 0) return -1;

  // Stays a failure if the other process ends without an answer, because read then returns 0 and
  // leaves `code` as it is.
  int code = EXIT_FAILURE;
  if (read(line, &code, sizeof code) != sizeof code) std::fputs("The test's process has crashed.\n", stderr);
  return code;
}
