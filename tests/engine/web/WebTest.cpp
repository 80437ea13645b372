#include "engine/web/Web.h"

#include <gmock/gmock.h>

#include "engine/draw/Sprite.h"
#include "engine/time/Routine.h"
#include "engine/web/FakeWeb.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;

class WebTest : public EngineTest, public Tracked {
 protected:
  static FakeWeb& Fake() { return FakeWeb::Current(); }

  Request Answered(Request request) {
    for (int frame = 0; frame < 20 && !request.IsDone(); ++frame) Step();
    return request;
  }

  static void Redirect(std::string from, std::string to) {
    Fake().Serve(from, [to](const WebQuestion&) { return WebAnswer{.status = 302, .headers = {{"location", to}}}; });
  }
};

Routine Fetch(std::string address, std::string* text) {
  const Request request = Web::Get(address);
  co_await request;
  *text = request.Text();
}

TEST_F(WebTest, TheAnswerComesInTheNextFrameOrAfterTheDelayWithProgressBetween) {
  Fake().ServeText("https://a.test/", "\xEF\xBB\xBFhello");
  std::string text;
  RunFor(this, Fetch("https://a.test/x", &text));
  EXPECT_EQ(text, "");
  Step();
  EXPECT_EQ(text, "hello");

  Fake().ServeText("https://a.test/", std::string(1000, 'x')).SetDelay(1).Disturb("secret", {.noLength = true});
  const Request known = Web::Get("https://a.test/y?z=1");
  const Request unknown = Web::Get("https://a.test/secret");
  Step(30);
  EXPECT_NEAR(known.Progress().value(), 0.5f, 0.01f);
  EXPECT_EQ(unknown.Progress(), std::nullopt);
  EXPECT_EQ(unknown.Received(), known.Received());
  Step(29);
  EXPECT_FALSE(known.IsDone());
  Step();
  EXPECT_TRUE(known.Succeeded());
  EXPECT_THAT(Fake().Requested(),
              ElementsAre("GET https://a.test/x", "GET https://a.test/y?z=1", "GET https://a.test/secret"));
}

TEST_F(WebTest, OnlyHttpsIsAskedExceptOnThisMachineAlsoAfterARedirect) {
  Fake().ServeText("", "fine");
  Redirect("https://a.test/moved", "../elsewhere");
  Redirect("https://a.test/plain", "http://a.test/");
  Redirect("https://a.test/home", "http://127.0.0.1/");
  Redirect("https://a.test/circle", "/circle");
  for (const char* good : {"https://a.test/moved", "http://localhost:8/", "http://127.0.0.1/a b", "http://[::1]/"}) {
    EXPECT_EQ(Answered(Web::Get(good)).Text(), "fine") << good;
  }
  for (const char* bad :
       {"", "a.test/x", "http://a.test/", "file:///etc/passwd", "http://127.0.0.1.a.test/", "http://localhost@a.test/",
        "https://a.test/plain", "https://a.test/home", "https://a.test/circle"}) {
    EXPECT_EQ(Answered(Web::Get(bad)).Result(), WebResult::Protocol) << bad;
  }
}

TEST_F(WebTest, StrangeAddressesTimeOutsAndALostNetworkAreNoConnection) {
  EXPECT_EQ(Answered(Web::Get("https://example.com/")).Result(), WebResult::Connection);

  Fake().ServeText("https://a.test/", "x").SetDelay(100);
  const Request hasty = Web::Get("https://a.test/", {.timeout = 1});
  const Request stalled = Web::Get("https://a.test/", {.stall = 1});
  const Request patient = Web::Get("https://a.test/");
  Advance(1.1);
  EXPECT_EQ(hasty.Result(), WebResult::Connection);
  EXPECT_EQ(stalled.Result(), WebResult::Connection);
  EXPECT_FALSE(patient.IsDone());

  // A phone may stop the game while it is in the background, so that no data arrives.
  const Request interrupted = Web::Get("https://a.test/", {.stall = 1});
  app->SetInBackground(true);
  app->Step(20);
  app->SetInBackground(false);
  Step(2);
  EXPECT_FALSE(interrupted.IsDone());

  Device::Change({.reachability = Reachability::None});
  Fake().SetDelay(0);
  EXPECT_EQ(Answered(Web::Get("https://a.test/")).Result(), WebResult::Connection);
  EXPECT_EQ(patient.Result(), WebResult::Connection);
}

TEST_F(WebTest, DroppedRequestsAndDeadOwnersAreNotCalled) {
  Fake().ServeText("https://a.test/", "x");
  auto owner = std::make_unique<Tracked>();
  std::vector<std::string> calls;
  Request first = Web::Get("https://a.test/");
  Request second = Web::Get("https://a.test/");
  const Request stopped = Web::Get("https://a.test/");
  first.OnDone(owner.get(), [&](const Request& request) {
    first = second = {};
    owner.reset();
    calls.push_back(request.Text());
  });
  first.OnDone(owner.get(), [&] { calls.push_back("dead owner"); });
  second.OnDone(this, [&] { calls.push_back("dropped"); });
  stopped.OnDone(this, [&] { calls.push_back("stopped"); });
  stopped.Stop();
  Step(2);
  EXPECT_THAT(calls, ElementsAre("x"));
  EXPECT_FALSE(Web::IsBusy());
}

TEST_F(WebTest, APictureBecomesASpriteAndRubbishDoesNot) {
  Fake().ServeText("https://a.test/", Picture(6, 4, Color::White()).ToPng()).Disturb("bad", {.broken = true});
  EXPECT_EQ(Answered(Web::Picture("https://a.test/good")).Sprite()->size, Vec2(6, 4));
  EXPECT_EQ(Answered(Web::Picture("https://a.test/bad")).Result(), WebResult::Data);
  EXPECT_EQ(Answered(Web::Picture("https://a.test/large", {.mostPixels = 23})).Result(), WebResult::Data);
  EXPECT_EQ(Answered(Web::Picture("https://a.test/large", {.longestSide = 3})).Sprite()->size, Vec2(3, 2));
}

TEST_F(WebTest, UntrustedAddressesAndRedirectsAreRefused) {
  Fake().ServeText("https://a.test/", "x").ServeText("https://b.test/", "x");
  Redirect("https://a.test/away", "https://b.test/");
  const Web::Options options{.isTrusted = [](const std::string& address) { return address.starts_with("https://a."); }};
  EXPECT_TRUE(Answered(Web::Get("https://a.test/", options)).Succeeded());
  Fake().ForgetRequested();
  EXPECT_EQ(Answered(Web::Get("https://b.test/", options)).Result(), WebResult::Protocol);
  EXPECT_EQ(Answered(Web::Get("https://a.test/away", options)).Result(), WebResult::Protocol);
  EXPECT_THAT(Fake().Requested(), ElementsAre("GET https://a.test/away"));
}

TEST_F(WebTest, APostCarriesItsBody) {
  Fake().Serve("https://a.test/", [](const WebQuestion& q) { return WebAnswer{.body = q.method + q.body}; });
  EXPECT_EQ(Answered(Web::Post("https://a.test/", "{}")).Text(), "POST{}");
}

}  // namespace
