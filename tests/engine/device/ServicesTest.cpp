#include <cstdlib>

#include "engine/device/DesktopDevice.h"
#include "engine/device/Notifications.h"
#include "engine/device/Permissions.h"
#include "engine/device/Reviews.h"
#include "engine/device/Sharing.h"
#include "engine/device/System.h"
#include "engine/time/Clock.h"
#include "tests/engine/device/DeviceTest.h"

namespace {

using ServicesTest = DeviceTest;

TEST_F(ServicesTest, APermissionIsAskedOnceAtATimeAndRemembered) {
  const Promise<bool> first = Permissions::Current().Request(Permission::Notifications);
  const Promise<bool> second = Permissions::Current().Request(Permission::Notifications);
  TapOnCard("no");
  EXPECT_TRUE(first.IsResolved() && second.IsResolved());
  EXPECT_FALSE(OnCard("no"));
  Restart();
  EXPECT_EQ(Permissions::Current().Status(Permission::Notifications), PermissionStatus::Denied);
  EXPECT_TRUE(Permissions::Current().Has(Permission::PersonalAds));
  Device::Change({.region = "DE"});
  Permissions::Current().Request(Permission::PersonalAds);
  TapOnCard("yes");
  EXPECT_EQ(Permissions::Current().Status(Permission::PersonalAds), PermissionStatus::Granted);
}

TEST_F(ServicesTest, NotificationsFallDueRepeatAndOpenTheGame) {
  StandIns::AnswerNext("Permissions.Request", "allow");
  Permissions::Current().Request(Permission::Notifications);
  const DateTime start = Clock::Utc();
  Notifications::Current().Schedule(
      {.id = 0, .title = "Daily", .time = start.AddDays(1), .repeat = TimeSpan::FromDays(1)});
  Notifications::Current().Schedule({.id = 1, .title = "Replaced", .time = start});
  Notifications::Current().Schedule(
      {.id = 1, .title = "Lives", .time = start.AddSeconds(2), .showsInForeground = true});
  Advance(3);
  EXPECT_EQ(TextOnCard("DeviceToast(Clone)/heading"), "Lives");
  TapOnCard("DeviceToast(Clone)");
  EXPECT_EQ(Notifications::Current().OpenedBy()->id, 1);

  Notifications::Current().Schedule({.id = 2, .title = "Gift", .time = start.AddDays(2)});
  Notifications::Current().Schedule({.id = 3, .title = "Daily", .time = start.AddDays(1.5)});
  setup.startUtc = start.AddDays(2.5);
  Restart();
  EXPECT_FALSE(Notifications::Current().OpenedBy());
  // The notifications that came while the game was closed are shown one after the other, but none twice.
  Advance(2);
  EXPECT_EQ(TextOnCard("DeviceToast(Clone)/heading"), "Daily");
  TapOnCard("DeviceToast(Clone)");
  EXPECT_EQ(Notifications::Current().OpenedBy()->title, "Daily");
  Advance(1);
  EXPECT_EQ(TextOnCard("DeviceToast(Clone)/heading"), "Gift");
  TapOnCard("DeviceToast(Clone)");
  EXPECT_EQ(Notifications::Current().OpenedBy()->title, "Gift");

  setup.startUtc = start.AddDays(3.5);
  setup.services.openedByNotification = 0;
  Restart();
  EXPECT_EQ(Notifications::Current().OpenedBy()->title, "Daily");
  ASSERT_EQ(Notifications::Current().Scheduled().size(), 1u);
  EXPECT_EQ(Notifications::Current().Scheduled()[0].time, start.AddDays(4));
}

TEST_F(ServicesTest, SharingCopiesAndAReviewTakesItsStars) {
  const Promise<bool> shared = Sharing::Current().Share({.subject = "Join me", .text = "Code <b>57</b>"});
  EXPECT_EQ(TextOnCard("body"), "Code <b>57</b>");
  TapOnCard("yes");
  EXPECT_TRUE(*shared.Value());
  EXPECT_EQ(System::Current().Clipboard(), "Code <b>57</b>");

  const Promise<> closed = Reviews::Current().Request();
  TapOnCard("star4");
  EXPECT_TRUE(closed.IsResolved());
  EXPECT_EQ(StandIns::Recorded().back().ToText(), "Reviews.Answer rate 4");
}

TEST_F(ServicesTest, OnlyPlainHttpsAddressesAreOpened) {
  for (const char* address :
       {"http://a.test", "file:///etc/passwd", "https://", "https://a.test/ ; rm", "-https://a"}) {
    EXPECT_FALSE(System::Current().OpenAddress(address)) << address;
  }
  EXPECT_TRUE(System::Current().OpenAddress("https://a.test/?q=1&r=2"));
  EXPECT_EQ(StandIns::Count("System.OpenAddress"), 1);
}

TEST_F(ServicesTest, SetupReplacesAStandIn) {
  struct Silent : Sharing {
    Promise<bool> Share(const SharedItem&) override { return {}; }
  };
  setup.services.sharing = std::make_shared<Silent>();
  Restart();
  EXPECT_EQ(&Sharing::Current(), setup.services.sharing.get());
}

TEST(DesktopDeviceDeathTest, TakesLanguageRegionAndZoneFromTheEnvironment) {
  const auto describe = [] {
    setenv("LC_ALL", "pt_BR.UTF-8", 1);
    setenv("TZ", ":/usr/share/zoneinfo/America/Sao_Paulo", 1);
    const Device device = WithDesktopFacts(Device::Tablet());
    std::fputs(Concat(device.language, " ", device.region, " ", device.timeZone, " ", device.width).c_str(), stderr);
    std::_Exit(device.bootTime > 0 ? 0 : 1);
  };
  EXPECT_EXIT(describe(), testing::ExitedWithCode(0), "pt BR America/Sao_Paulo 2048");
}

}  // namespace
