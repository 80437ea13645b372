#include <gtest/gtest.h>

#include "engine/json/Json.h"
#include "game/shell/shelf/FontHelper.h"
#include "game/shell/shelf/GameAtlasIndexInfo.h"

namespace {

TEST(BundleFonts, OnlyLanguagesThatTheUsualFontCannotWriteHaveOne) {
  EXPECT_EQ(FontHelper::GetConfig("ru")->BundleName, "font_russian");
  EXPECT_EQ(FontHelper::GetConfig("de"), nullptr);
}

TEST(BundleFonts, AnAtlassEntryIsReadWithItsSprites) {
  const auto entry = Json::Read<GameAtlasIndexInfo>(R"({ "AtlasName": "buns", "SpriteList": ["plain", "glazed"] })");
  ASSERT_TRUE(entry);
  EXPECT_EQ(entry->AtlasName, "buns");
  EXPECT_EQ(entry->SpriteList.size(), 2);
}

}  // namespace
