#pragma once

#include "engine/files/TempFolder.h"
#include "tools/host/trial/SideProgram.h"

// The nginx of nginx.conf, with another port, another certificate and servers of this machine behind it. From then on
// this process believes that certificate, and no other.
class TrialNginx {
 public:
  // By their addresses.
  explicit TrialNginx(const std::vector<std::string>& servers);
  ~TrialNginx();

  // "https://127.0.0.1:40123/".
  const std::string& Address() const { return address; }
  // What it has noted of errors.
  std::string Log() const;

 private:
  TempFolder folder;
  std::string address;
  std::optional<SideProgram> process;
};
