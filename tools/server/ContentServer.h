#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/web/Serving.h"

// Serves a folder to this machine over HTTP, on threads of its own, for as long as it lives. It needs no App.
class ContentServer {
 public:
  // build/server/ of this checkout.
  static std::filesystem::path GameFolder();

  // Port 0 takes a free one.
  explicit ContentServer(std::filesystem::path folder = GameFolder(), int port = 0);
  ~ContentServer();

  // False when the port could not be had.
  bool IsRunning() const;
  // "http://127.0.0.1:40123/".
  std::string Address() const;

  // See Troubles. A slow answer takes real seconds.
  ContentServer& Disturb(std::string pattern, Trouble trouble);
  ContentServer& Calm();
  // Oldest first: "GET /levels/12.json".
  std::vector<std::string> Requested() const;

 private:
  class Listener;
  std::unique_ptr<Listener> listener;
};
