#pragma once

#include "engine/web/Web.h"

// Does the work for a Request: follows redirects, watches the time and the size, and decodes pictures.
class RunningRequest : public std::enable_shared_from_this<RunningRequest> {
 public:
  // Starts a transfer. Returns null if the address cannot be reached.
  using Connect = std::unique_ptr<WebTransfer> (*)(WebQuestion question);

  RunningRequest(WebQuestion question, Web::Options options, bool wantsPicture, Connect connect);

  const WebProgress& State() const { return progress; }
  bool IsPending() const { return progress.result == WebResult::Pending; }
  const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
  Waiters& GetWaiters() { return waiters; }
  void OnDone(Callback<const Request&> done);

  void Update();
  void Stop();

 private:
  bool MayAsk() const;
  void Ask();
  void Follow(WebProgress news);
  void Arrive();
  void Redirect(const std::string& link);
  void Decode();
  void End(WebResult result, std::string error = {});

  WebQuestion question;
  Web::Options options;
  bool wantsPicture;
  Connect connect;
  int64_t firstFrame;
  double began;
  // By Clock::Unscaled, which stands still while the game is in the background. A phone may stop the whole game then,
  // so that no data arrives.
  double lastNews;
  int redirects = 0;
  bool decoding = false;
  bool stopped = false;

  std::unique_ptr<WebTransfer> transfer;
  WebProgress progress;
  std::shared_ptr<const Sprite> sprite;
  std::vector<Callback<const Request&>> callbacks;
  Waiters waiters;
};
