#include <gtest/gtest.h>

#include "engine/files/Crypto.h"
#include "engine/time/Routines.h"
#include "game/core/shelf/Extentions.h"
#include "game/core/shelf/Hmac.h"
#include "game/core/shelf/KovrinOrderMethod.h"
#include "game/core/shelf/KovrinUserData.h"
#include "game/core/shelf/OneTimeActionBase.h"
#include "tests/support/EngineTest.h"

namespace {

struct Note : SavedRecord<Note> {};
struct Bill : SavedRecord<Bill> {};

TEST(ShelvedHelpers, AnEnumsMemberIsFoundInAnyLetterCaseOrItsLackIsTold) {
  EXPECT_EQ(Extentions::ToEnum<OrderTypeEnum>("desc"), OrderTypeEnum::DESC);
  EXPECT_THROW(Extentions::ToEnum<OrderTypeEnum>("none"), std::invalid_argument);
  EXPECT_EQ(KovrinOrderMethod().fieldName, "name");
}

TEST(ShelvedHelpers, HmacIsThePublishedOne) {
  EXPECT_EQ(Crypto::Hex(Hmac::GetHmac("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
}

TEST(ShelvedHelpers, UserDataGivesARecordOnlyAsWhatItIs) {
  KovrinUserData data;
  data.SetUserData("first", std::make_shared<Note>());
  EXPECT_TRUE(data.GetUserData<Note>("first"));
  EXPECT_FALSE(data.GetUserData<Bill>("first"));
  EXPECT_THROW(data.GetUserData("second"), std::out_of_range);
}

using ShelvedActions = EngineTest;

TEST_F(ShelvedActions, TheExampleEndsAfterASecond) {
  OneTimeActionExample example;
  const Running running = RunFor(Forever(), example.ActionRoutine(""));
  Advance(0.9);
  EXPECT_TRUE(running.IsRunning());
  Advance(0.2);
  EXPECT_FALSE(running.IsRunning());
}

}  // namespace
