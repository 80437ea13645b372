/*
 * Starts a real nginx by rewriting the project's nginx.conf until it can run in a temporary
 * folder. The constructor makes a certificate, swaps the fixed ports, servers and paths for its
 * own, and returns once nginx has written its pid file. Each swap insists on finding its line, so
 * an edited nginx.conf leads to an exception and not to a run with half-adapted settings.
 */
#include "tools/host/trial/TrialNginx.h"

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <thread>

#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using namespace std::chrono_literals;

void Replace(std::string& settings, std::string_view line, std::string_view other) {
  if (settings.find(line) == settings.npos) throw std::runtime_error(Concat("nginx.conf lacks \"", line, "\""));
  settings = Strings::Replace(settings, line, other);
}

}  // namespace

TrialNginx::TrialNginx(const std::vector<std::string>& servers) {
  const std::string place = folder.Path().string() + "/";
  SideProgram::LetUnprivilegedUse(folder.Path());
  // Clients look for an IP address in subjectAltName, not in the CN. "-nodes" leaves the key
  // without a passphrase, which nginx would otherwise ask for.
  SideProgram({"openssl", "req", "-x509", "-newkey", "ed25519", "-nodes", "-subj", "/CN=manor", "-addext",
               "subjectAltName=IP:127.0.0.1", "-out", place + "chain.pem", "-keyout", place + "key.pem"},
              true)
      .ReadAll();
  // OpenSSL reads this variable when it loads its default certificates, so it has to be set before
  // the first connection does that.
  setenv("SSL_CERT_FILE", (place + "chain.pem").c_str(), 1);

  const std::string port = Concat(FreePort());
  std::string settings = ReadWholeFile(Setup::ProjectFolder() / "tools/host/nginx.conf").value_or("");
  const std::string line = "    server 127.0.0.1:8750 max_fails=0;\n";
  std::string lines;
  for (const std::string& server : servers)
    lines += Strings::Replace(line, "127.0.0.1:8750",
                              server.substr(server.find("//") + 2, server.rfind('/') - server.find("//") - 2));
  Replace(settings, line, lines);
  Replace(settings, "listen 443 ", Concat("listen 127.0.0.1:", port, " "));
  // Not every machine has IPv6, so turn this line into a comment.
  Replace(settings, "listen [::]:443 ", "# ");
  const std::string log = place + "error.log";
  Replace(settings, "/var/log/nginx/error.log", log);
  // Without these lines nginx would use the folders chosen when it was built, which an ordinary
  // user often can't write to.
  std::string folders = "http {";
  for (const char* const kind : {"client_body", "proxy", "fastcgi", "uwsgi", "scgi"})
    folders += Concat("\n  ", kind, "_temp_path ", place, kind, ";");
  Replace(settings, "http {", folders);
  folder.Write("nginx.conf", settings);

  // "daemon off" keeps nginx's main process as our direct child, so that the destructor's signal
  // reaches it.
  process.emplace(std::vector<std::string>{"/usr/sbin/nginx", "-e", log, "-c", place + "nginx.conf", "-g",
                                           Concat("daemon off; pid ", place, "pid;")},
                  true);
  // nginx writes this file when it listens.
  for (const auto limit = std::chrono::steady_clock::now() + 60s; !exists(folder.Path() / "pid");) {
    if (std::chrono::steady_clock::now() > limit)
      throw std::runtime_error("nginx does not start: " + ReadWholeFile(log).value_or(""));
    std::this_thread::sleep_for(5ms);
  }
  address = Concat("https://127.0.0.1:", port, "/");
}

std::string TrialNginx::Log() const { return ReadWholeFile(folder.Path() / "error.log").value_or(""); }

// SIGTERM also ends nginx's worker processes. They would survive a SIGKILL.
TrialNginx::~TrialNginx() { process->End(SIGTERM); }
