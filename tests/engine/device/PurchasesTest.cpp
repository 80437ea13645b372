#include "engine/device/Purchases.h"

#include <sys/resource.h>
#include <unistd.h>

#include <csignal>

#include "engine/device/StoreButton.h"
#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "tests/engine/device/DeviceTest.h"
#include "tests/support/ChildProcess.h"

namespace {

class PurchasesTest : public DeviceTest {
 protected:
  PurchasesTest() {
    WriteContent("settings/store.json", R"({ "currency": "USD", "priceForm": "${0:0.00}", "products": [
      { "id": "coins", "title": "Coins", "price": 4.99 }, { "id": "coins.ios", "title": "Coins", "price": 5.49 },
      { "id": "no-ads", "title": "No ads", "price": 2, "kind": "permanent" } ] })");
  }

  StoreButton& ShowButton() {
    StoreButton& button = *Show(R"({ "name": "buy", "size": [300, 100], "text": "", "components":
      { "StoreButton": { "product": "coins", "iosProduct": "coins.ios", "price": "#buy" } } })")
                               .Get<StoreButton>();
    button.OnPurchased.Add(&button, [this] { trace += "button "; });
    button.OnFailed.Add(&button, [this](PurchaseFailure why) { trace += EnumName(why) + " "; });
    return button;
  }

  void AddGranter() {
    Purchases::Current().AddHandler(Forever(), [this](const Purchase& purchase) {
      const VerifiedReceipt receipt = Purchases::Current().Verify(purchase.receipt).value();
      trace += Concat(receipt.quantity, " ", receipt.product, purchase.restored ? " restored " : " ");
      purchase.Confirm();
    });
  }

  void Buy(std::string_view product, std::string_view answer) {
    StandIns::AnswerAlways("Purchases.Buy", answer);
    Purchases::Current().Buy(product, {Forever(), [this](const PurchaseResult& result) {
                                         if (!result.purchase) trace += EnumName(result.failure) + " ";
                                       }});
    Step();
  }
};

TEST_F(PurchasesTest, AButtonBuysThroughTheCardAndThePurchaseGoesFromHandlerToHandlerUntilConfirmed) {
  StoreButton& button = ShowButton();
  AddGranter();
  AddGranter();
  EXPECT_EQ(button.Object().Get<Text>()->Shown(), "$4.99");
  Tap(Vec2());
  button.Buy();
  EXPECT_EQ(TextOnCard("StoreCard(Clone)/price"), "$4.99");
  TapOnCard("yes");
  EXPECT_EQ(trace, "button 1 coins ");
  EXPECT_EQ(StandIns::Count("Purchases.Buy coins"), 1);
  EXPECT_TRUE(Purchases::Current().OpenPurchases().empty());
}

TEST_F(PurchasesTest, AnOpenPurchaseWaitsForTheNextButtonAndTheNextStart) {
  StandIns::AnswerNext("Purchases.Buy", "buy 3");
  StoreButton& gone = ShowButton();
  gone.Buy();
  gone.Object().Destroy();
  Step(2);
  ShowButton();
  Step(3);
  for (int start = 0; start < 2; ++start) {
    Restart();
    AddGranter();
    Step();
  }
  EXPECT_EQ(trace, "button 3 coins ");
}

TEST_F(PurchasesTest, StayOpenUntilTheirGoodsAreSavedToDisk) {
  app.reset();
  ChildProcess child([&] {
    app.emplace(setup);
    signal(SIGXFSZ, SIG_IGN);
    const rlimit limit{100'000, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &limit);
    Preferences::SetText("coins", std::string(1'000'000, 'x'));
    AddGranter();
    Buy("coins", "buy");
    Step(3);
    return Purchases::Current().OpenPurchases().empty() && !Preferences::Save() ? 0 : 1;
  });
  EXPECT_EQ(child.Wait(), 0);
  Restart();
  AddGranter();
  Step();
  EXPECT_EQ(trace, "1 coins ");
}

TEST_F(PurchasesTest, FailuresAnswerOnceAndGrantNothing) {
  Buy("coins", "cancel");
  Buy("coins", "decline");
  Buy("pearls", "buy");
  StandIns::AnswerNext("Purchases.Buy", "forge");
  ShowButton().Buy();
  Buy("coins", "buy");
  Device offline = Device::Current();
  offline.reachability = Reachability::None;
  Device::Change(offline);
  Buy("coins", "buy");
  EXPECT_EQ(trace, "Cancelled Declined UnknownProduct BadReceipt Busy Offline ");
}

TEST_F(PurchasesTest, AChangedReceiptDoesNotVerify) {
  Buy("coins", "buy");
  const std::string receipt = Purchases::Current().OpenPurchases().at(0).receipt;
  EXPECT_TRUE(Purchases::Current().Verify(receipt));
  EXPECT_FALSE(Purchases::Current().Verify(Strings::Replace(receipt, "coins", "no-ads")));
  EXPECT_FALSE(Purchases::Current().Verify("{}"));
}

TEST_F(PurchasesTest, OnlyPermanentProductsAreRestoredAlsoAfterThePlayersDataIsGone) {
  AddGranter();
  Buy("coins", "buy");
  Buy("no-ads", "buy");
  Buy("no-ads", "buy");
  Step(3);
  Preferences::DeleteAll();
  Restart();
  AddGranter();
  Purchases::Current().Restore();
  Step();
  EXPECT_EQ(trace, "1 coins 1 no-ads 1 no-ads restored 1 no-ads restored ");
}

TEST_F(PurchasesTest, AButtonSellsTheProductOfItsPlatform) {
  Device::Change({.platform = Platform::IOS});
  EXPECT_EQ(ShowButton().Product()->priceText, "$5.49");
}

TEST_F(PurchasesTest, WhatIsBoughtInAnotherWindowIsKnownOnceThatIsClosed) {
  app.reset();
  ChildProcess other([&] {
    app.emplace(setup);
    Preferences::SetInt("coins", 1);
    Preferences::Save();
    ChildProcess::SayReady();
    return pause();
  });
  ASSERT_TRUE(other.WaitUntilReady());
  Restart();
  EXPECT_TRUE(Purchases::Current().OpenPurchases().empty());
  UserFiles::WriteDurably("device/orders.json", R"([{"transaction": "desktop-1", "product": "coins"}])");
  EXPECT_TRUE(Purchases::Current().OpenPurchases().empty());
  other.Kill();
  EXPECT_EQ(Preferences::LockFiles(), Preferences::LockResult::Outdated);
  Preferences::Reload();
  EXPECT_EQ(Purchases::Current().OpenPurchases().size(), 1);
}

}  // namespace
