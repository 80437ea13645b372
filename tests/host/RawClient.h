#pragma once

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

// A connection that sends any bytes, also invalid requests.
class RawClient {
 public:
  // `from` is the address that the client uses, one of this machine's. The server takes 127.0.0.1 and 127.0.0.2 for
  // different clients.
  RawClient(const std::string& address, std::string_view bytes, const char* from = "127.0.0.1")
      : descriptor(socket(AF_INET, SOCK_STREAM, 0)) {
    const sockaddr_in own{.sin_family = AF_INET, .sin_addr = {inet_addr(from)}};
    EXPECT_EQ(bind(descriptor, reinterpret_cast<const sockaddr*>(&own), sizeof own), 0);
    const auto port = uint16_t(std::stoi(address.substr(address.rfind(':') + 1)));
    const sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    EXPECT_EQ(connect(descriptor, reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
    send(descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  }
  RawClient(const RawClient&) = delete;
  RawClient& operator=(const RawClient&) = delete;
  ~RawClient() { close(descriptor); }

  int Descriptor() const { return descriptor; }
  // Returns all that the server sends, with the headers.
  std::string Text() const {
    std::string text;
    char piece[4096];
    for (ssize_t count = 0; (count = read(descriptor, piece, sizeof piece)) > 0;) text.append(piece, size_t(count));
    return text;
  }
  // Returns the status and the body, for example "404 There is no such file.\n".
  std::string Answer() const {
    const std::string text = Text();
    return text.size() < 13 ? text : text.substr(9, 4) + text.substr(text.find("\r\n\r\n") + 4);
  }

 private:
  int descriptor;
};

// Returns the headers that a game with this session token sends.
inline std::string With(const std::string& pass, std::string_view player = {}) {
  return Concat("Authorization: Bearer ", pass, "\r\nPlayer: ", Crypto::ToBase64(player), "\r\n");
}

inline std::string Post(std::string_view path, std::string_view body, std::string_view headers = {}) {
  return Concat("POST /documents/", path, " HTTP/1.1\r\nConnection: close\r\n", headers,
                "Content-Length: ", body.size(), "\r\n\r\n", body);
}
