#include "engine/web/Web.h"

#include <algorithm>

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/run/Device.h"
#include "engine/run/Workers.h"
#include "engine/web/Address.h"
#include "engine/web/CurlTransport.h"
#include "engine/web/FakeWeb.h"
#include "engine/web/RunningRequest.h"

namespace {

using WeakRequest = std::weak_ptr<RunningRequest>;

struct State : Tracked {
  State() {
    App::OnPause.Add(this, &State::LeaveConnections);
    Device::OnChanged.Add(this, &State::LeaveConnections);
  }
  // Stop them: a callback that holds its own request would otherwise keep both alive forever.
  ~State() override {
    for (const WeakRequest& weak : requests) {
      if (const auto request = weak.lock()) request->Stop();
    }
  }

  // While a phone sleeps or changes its network, its connections die, and nothing tells the game. So new requests open
  // new ones. Those that are running go on, because their connections may still work.
  void LeaveConnections() { network.reset(); }

  std::shared_ptr<WebTransport> network;
  std::vector<WeakRequest> requests;
};

PerApp<State> state;

// Without workers, as in tests and in the driver, the network only reaches this machine and addresses that FakeWeb
// forwards.
std::unique_ptr<WebTransfer> Connect(WebQuestion question) {
  const std::string wanted = question.address;
  if (std::unique_ptr<WebTransfer> staged = FakeWeb::Current().Start(question)) return staged;
  if (const auto& given = App::Current()->GetSetup().web) return given->Start(question);
  const bool isForwarded = question.address != wanted;
  if (!Workers::AreThreaded() && !isForwarded && !Address::IsLoopback(question.address)) return nullptr;
  if (!state->network) state->network = MakeCurlTransport(!Workers::AreThreaded());
  return state->network->Start(question);
}

Request Start(WebQuestion question, Web::Options options, bool wantsPicture = false) {
  const auto request = std::make_shared<RunningRequest>(std::move(question), options, wantsPicture, &Connect);
  state->requests.push_back(request);
  return Request(request);
}

bool IsPending(const WeakRequest& weak) {
  const auto request = weak.lock();
  return request && request->IsPending();
}

}  // namespace

Request Web::Get(std::string_view address, Options options) { return Start({"GET", std::string(address)}, options); }

Request Web::Head(std::string_view address, Options options) { return Start({"HEAD", std::string(address)}, options); }

Request Web::Picture(std::string_view address, Options options) {
  return Start({"GET", std::string(address)}, options, true);
}

Request Web::Post(std::string_view address, std::string body, std::string_view contentType, Options options) {
  return Start({"POST", std::string(address), std::move(body), std::string(contentType)}, options);
}

bool Web::IsBusy() { return std::ranges::any_of(state->requests, IsPending); }

void Web::Update() {
  if (state->requests.empty()) return;
  for (const WeakRequest& weak : std::vector(state->requests)) {
    if (const auto request = weak.lock()) Fault::Guard("Web", "request", [&] { request->Update(); });
  }
  std::erase_if(state->requests, std::not_fn(IsPending));
}
