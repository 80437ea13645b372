/*
 * The tests write into the team's chat by three ways: the game's own field, the device's keyboard,
 * and SendMessageBtnClick called directly. Afterwards they compare what the cloud holds under the
 * player's id with the expected entries or their number. An entry is a kind, a colon and a text,
 * as in "ChatType:hello". The cloud can be put offline, slowed or told to fail, so that a text is
 * also followed through refusals and lost answers. Game time moves only where a test advances it
 * or waits for something, so each check depends on the waits before it.
 */
#include "engine/input/Keyboard.h"
#include "engine/ui/Terms.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/social/chat/screen/ChatTeamPanel.h"
#include "tests/game/social/chat/Chat.h"

using testing::ElementsAre;
using testing::IsEmpty;

// How the messages that a player writes get into the team's chat.

namespace {

TEST(TeamChat, WhatOneGameSendsAnotherShowsUnchanged) {
  const SharedCloud cloud;
  Play(cloud.On("poppy", Social::Member()), [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    for (const auto& [typed, said] : {std::pair("", "Please write a message!"),
                                      {"   ", "Some of these characters can't be used!"},
                                      {"hi \U0001F600!", "Some of these characters can't be used!"}}) {
      const std::string toast = said;
      Chat::Write(game, typed);
      game.UntilShows(toast);
      // Two of the cases expect the same words. Without waiting for the toast to go, the third
      // case would pass on what the second one left on the screen.
      game.Until("the toast's end", [&] { return !game.Shows(toast); });
    }
    // Only the emoji is taken out of the refused text: "hi", a space and "!" stay in the field,
    // and nothing has been stored.
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), "hi !");
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());

    // The text holds a colon and the name of its own kind. A reader that splits at every colon, or
    // cuts out the word "ChatType", would show Ben something else. The outer spaces are dropped
    // before storing.
    Chat::Write(game, "  a:b ChatType :)  ");
    game.Advance(1);
    game.Tap("write");
    game.Advance(0.3);
    game.Type(":)\n");
    game.Advance(1);
    game.Tap("stickers");
    game.Tap("sticker5");
    game.Tap("sendSticker");
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:a:b ChatType :)", "ChatType::)", "EmojiType:5"));
    EXPECT_TRUE(game.Find("ownSticker"));
  });
  // Ben plays on the same cloud after Poppy's game, so he sees what was stored there. Her sticker
  // is "sticker" to him, while it was "ownSticker" to her.
  Play(cloud.On("ben", Social::Member("62", "Ben")), [](Game& game) {
    Chat::Open(game);
    EXPECT_THAT(game.Texts(), testing::IsSupersetOf({"a:b ChatType :)", ":)", "Poppy"}));
    EXPECT_TRUE(game.Find("sticker"));
  });
}

TEST(TeamChat, TheDevicesKeyboardSendsWhatWasDoneAndNothingElse) {
  Chat::Enter([](Game& game) {
    Keyboard::SetSupported(true);
    for (const Keyboard::Status ending : {Keyboard::Status::Cancelled, Keyboard::Status::Done}) {
      game.Tap("write");
      ASSERT_TRUE(Keyboard::IsVisible());
      // The text is the name of the ending, so the stored entry itself tells which ending sent it:
      // "Done" arrives and "Cancelled" does not.
      Keyboard::Current()->SetText(EnumName(ending));
      Keyboard::Current()->Close(ending);
      game.Advance(1.1);
    }
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:Done"));
  });
}

TEST(TeamChat, WhatIsLeftOfATextWithAnEmojiIsSentByTheNextEnter) {
  Chat::Enter([](Game& game) {
    game.Tap("write");
    game.Type("Well done \U0001F600\n");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());
    // The first Enter only removed the emoji. This one sends the remaining "Well done ", which is
    // stored without its last space.
    game.Type("\n");
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:Well done"));

    Keyboard::SetSupported(true);
    game.Tap("write");
    Keyboard::Current()->SetText("Bravo \U0001F600");
    Keyboard::Current()->Close(Keyboard::Status::Done);
    game.Advance(0.5);
    // The keyboard comes back by itself with the remaining text. It must be visible before
    // Current() is used again below.
    ASSERT_TRUE(Keyboard::IsVisible());
    EXPECT_EQ(Keyboard::Current()->GetText(), "Bravo ");
    Keyboard::Current()->Close(Keyboard::Status::Done);
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:Well done", "ChatType:Bravo"));
  });
}

TEST(TeamChat, WhatTheServerDoesNotTakeCostsNothing) {
  Chat::Enter([](Game& game) {
    game.Cloud().GoOffline();
    Chat::Write(game, "hello");
    game.UntilShows(Terms::Get("cloud.away"));
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), "hello") << "it shows again by itself";
    game.Tap("cancel");
    game.Tap("ask");
    game.Advance(1);
    EXPECT_TRUE(game.Find("ask"));
    // A request that failed must not leave its time behind, and the button stays, so the player
    // can ask again at once.
    EXPECT_FALSE(game.Prefs().Has(ChatTeamPanel::kAskTimeKey));
    game.Cloud().GoOnline();
    // Nothing is typed here. The "hello" that is sent is the one kept from the failed try, even
    // after "cancel".
    game.Tap("write");
    game.Advance(0.3);
    game.Tap("send");
    game.Advance(0.5);
    game.Tap("ask");
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("ask"));
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:hello", "RequestingHeartType:0/5/"));
  });
}

TEST(TeamChat, ASlowAnswerTakesNeitherASecondPressNorWhatIsTypedMeanwhile) {
  Chat::Enter([](Game& game) {
    game.Cloud().SetDelay(2);
    Chat::Write(game, "one");
    // The answer to "one" is still two seconds away, so this press sends nothing. When the answer
    // comes, only the sent part leaves the field: "one two" becomes " two".
    Chat::Write(game, "one two");
    game.Advance(5);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:one"));
    game.Tap("write");
    game.Advance(0.3);
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), " two");
  });
}

TEST(TeamChat, TwoMessagesOfOneSecondBothStay) {
  Chat::Enter([](Game& game) {
    // Entries are keyed by the second. Three sends within 0.3 seconds cross at most one change of
    // second, so at least two of them want the same key.
    for (const char* const text : {"one", "two", "three"}) {
      ChatTeamPanel::THIS->SendMessageBtnClick(text);
      game.Advance(0.15);
    }
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:one", "ChatType:two", "ChatType:three"));
  });
}

TEST(TeamChat, ATextWhoseAnswerWasLostStandsOnceWhenItIsSentAgain) {
  Chat::Enter([](Game& game) {
    game.Cloud().FailNext("Do");
    const int64_t second = Chat::Now();
    ChatTeamPanel::THIS->SendMessageBtnClick("hello");
    game.Advance(0.5);
    // The second "hello" was stored by a later try, whose answer was lost too.
    Chat::Plant(game, Chat::PathOf("57"), {{Concat(second), "ChatType:other"}, {Concat(second + 2), "ChatType:hello"}});
    game.Advance(2);
    // The first repeat is taken for the planted "hello", so the count stays at 2. The next one is
    // a new message and makes it 3.
    for (int earlier = 0; earlier < 2; ++earlier) {
      ChatTeamPanel::THIS->SendMessageBtnClick("hello");
      game.Advance(0.5);
      EXPECT_EQ(Chat::Stored(game, "57").size(), size_t(2 + earlier)) << "the same words may be said again";
    }
    game.Cloud().FailNext("Do");
    ChatTeamPanel::THIS->SendMessageBtnClick("hello");
    game.Advance(0.5);
    Chat::Plant(game, Chat::PathOf("57"), {{Concat(Chat::Now()), "ChatType:hello"}});
    // A day later the same words count as a new message: the one planted entry and this one make
    // 2.
    game.SetUtc(Clock::Utc().AddDays(1));
    game.Advance(0.5);
    ChatTeamPanel::THIS->SendMessageBtnClick("hello");
    game.Advance(0.5);
    EXPECT_EQ(Chat::Stored(game, "57").size(), 2u) << "also on the next day, though the answer was lost";
  });
}

TEST(TeamChat, WhoHasSaidMuchCanSayMore) {
  Chat::Enter([](Game& game) {
    Fields said = {{"1", "StartNewTeamType:x"}};
    // With the entry of key "1" this makes 401. Sending one more cuts the store to 100, and the
    // oldest entry, which tells of the team's start, must survive the cut.
    for (int i = 0; i < 400; ++i) said[Concat(Chat::Now() - 10'000 + i)] = "ChatType:a";
    Chat::Plant(game, Chat::PathOf("57"), said);
    game.Advance(1);
    Chat::Write(game, "hello");
    const auto stored = Chat::Stored(game, "57");
    EXPECT_EQ(stored.size(), 100u);
    EXPECT_EQ(stored.front(), "StartNewTeamType:x");
  });
}

TEST(TeamChat, WhoIsRemovedWhileHeWritesIsToldSoAndKeepsHisText) {
  Chat::Enter([](Game& game) {
    game.Tap("write");
    game.Type("Good morning");
    // The removal reaches the cloud after the text is typed but before Enter, so the message goes
    // to a team that no longer has this player.
    game.Cloud().Other("61").DoNow(TeamDeeds::Remove("57"));
    game.Type("\n");
    // The toast is looked for every 0.1 seconds over five seconds, because a single look at the
    // end could miss one that came and went.
    for (int look = 0; look < 50; ++look, game.Advance(0.1))
      EXPECT_FALSE(game.Shows(Terms::Get("Something Went Wrong! Please Try Again Later!")));
    Village::Operator().At(Village::PathOf("57")).Update(UserManager::Stamped({{"TeamID", Chat::kTeam}}));
    game.Advance(1);
    game.Tap("chatTab");
    Chat::UntilLoaded(game);
    game.Tap("write");
    game.Advance(1);
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), "Good morning");
  });
}

TEST(TeamChat, AWrongClockBarsStickersButNoWords) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    // The request above is posted before the clock jumps, so it carries the right time. Stickers
    // are then refused, while help, asking and writing still work: "57" gets the request and
    // "hello", and the request of "61" goes from 0/5 to 1/5.
    Clock::SetUtc(Clock::Utc().AddDays(2));
    game.Tap("stickers");
    game.UntilShows(Terms::Get("Please Check Your Device DateTime!"));
    EXPECT_FALSE(game.IsPopupOpen("ChooseStickerPopup"));
    for (const char* const button : {"help", "ask", "write"}) {
      game.Tap(button);
      game.Advance(1);
    }
    game.Type("hello\n");
    game.Advance(1);
    EXPECT_EQ(Chat::Stored(game, "57").size(), 2u);
    EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre(testing::StartsWith("RequestingHeartType:1/5/")));
  });
}

}  // namespace
