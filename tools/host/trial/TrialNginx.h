#pragma once

#include "engine/files/TempFolder.h"
#include "tools/host/trial/SideProgram.h"

// Runs nginx with the settings of nginx.conf, but with its own port and certificate, and in front of the given servers.
// From then on this process trusts only that certificate.
class TrialNginx {
 public:
  // `servers` are the addresses of the servers behind nginx.
  explicit TrialNginx(const std::vector<std::string>& servers);
  ~TrialNginx();

  // Returns the address of nginx, such as "https://127.0.0.1:40123/".
  const std::string& Address() const { return address; }
  // Returns the errors that nginx has logged.
  std::string Log() const;

 private:
  TempFolder folder;
  std::string address;
  std::optional<SideProgram> process;
};
