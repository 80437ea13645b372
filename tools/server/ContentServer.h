#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/web/Serving.h"

// Serves the files of a folder to this machine over HTTP, on its own threads, for as long as the object lives. Works
// without an App.
class ContentServer {
 public:
  // build/server/ of this checkout.
  static std::filesystem::path GameFolder();

  // Port 0 takes any free port.
  explicit ContentServer(std::filesystem::path folder = GameFolder(), int port = 0);
  ~ContentServer();

  // Returns false if the server couldn't get its port.
  bool IsRunning() const;
  // Returns the server's address, such as "http://127.0.0.1:40123/".
  std::string Address() const;

  // Makes the answers go wrong whose path matches the pattern, until `Calm` is called; see Troubles. A slow answer
  // takes real time, not game time.
  ContentServer& Disturb(std::string pattern, Trouble trouble);
  ContentServer& Calm();
  // Returns all requests, the oldest first: "GET /levels/12.json".
  std::vector<std::string> Requested() const;

 private:
  class Listener;
  std::unique_ptr<Listener> listener;
};
