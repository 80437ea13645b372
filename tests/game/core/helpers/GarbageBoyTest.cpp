#include "game/core/pool/GarbageBoy.h"

#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "tests/support/EngineTest.h"

namespace {

class GarbageBoyTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    GameObject::Create("pool").Add<GarbageBoy>();
    bin->Garbasetemplate = Template::Parse("crate", R"({ "children": [
      { "name": "lid", "sprite": "candy/red", "at": [0, 1], "order": 2 }, { "name": "glow", "active": false } ] })");
  }

  GameObject* Spawn() { return GarbageBoy::SpawnThis(bin->Garbasetemplate, {3, 4}); }

  RecycleBinPtr bin = std::make_shared<GarbageBoyRecycleBin>();
};

TEST_F(GarbageBoyTest, AReusedCopyIsAsItsTemplateSays) {
  GarbageBoy::ManageRecycleBin(bin);
  GameObject& used = *Spawn();
  GameObject& lid = *used.Find("lid");
  lid.SetActive(false);
  lid.SetLocalPosition({5, 5});
  lid.Get<SpriteView>()->SetAlpha(0.2f);
  lid.Get<SpriteView>()->SetSprite("candy/blue");
  lid.Get<SpriteView>()->SetSortingOrder(40);
  lid.SetParent(used.Find("glow"));
  used.Find("glow")->SetActive(true);
  Sorting::Of(used).SetLayer("Match3.Swap");
  used.SetLocalScale(0.5f);
  const Ref<GameObject> stranger = &GameObject::Create("stranger", &used);
  Tween::Scale(&used, 3, 1);
  GarbageBoy::DespawnThis(&used);

  ASSERT_EQ(Spawn(), &used);
  Advance(0.5);
  EXPECT_EQ(used.Position(), Vec3(3, 4));
  EXPECT_EQ(used.LocalScale(), Vec3::All(1));
  EXPECT_EQ(used.Child(0), &lid);
  EXPECT_TRUE(lid.IsActiveInTree());
  EXPECT_EQ(lid.LocalPosition(), Vec3(0, 1));
  EXPECT_EQ(lid.Get<SpriteView>()->Alpha(), 1);
  EXPECT_EQ(lid.Get<SpriteView>()->GetSprite()->name, "candy/red");
  EXPECT_EQ(Sorting::OrderOf(lid), 2);
  EXPECT_EQ(Sorting::LayerOf(lid), "Default");
  EXPECT_FALSE(used.Find("glow")->IsActive());
  EXPECT_FALSE(stranger);
}

TEST_F(GarbageBoyTest, WidgetsAndAnimatedPiecesComeBackWhole) {
  for (const char* const path : {"button/green", "board/bomb"}) {
    const TemplatePtr source = Assets::Load<Template>(path);
    GarbageBoy::ManageRecycleBin(GarbageBoyRecycleBin::For(source, {.initialCount = 1}));
    GameObject& copy = *GarbageBoy::SpawnThis(source);
    const auto pose = [&] {
      std::vector<Vec3> values;
      for (const Drawable* const part : copy.GetBelow<Drawable>()) {
        values.insert(values.end(), {part->Bounds().min, part->Bounds().max});
      }
      return values;
    };
    const std::vector<Vec3> first = pose();
    Advance(0.4);
    if (Rect* const rect = copy.Get<Rect>()) rect->SetSize({50, 50});
    GarbageBoy::DespawnThis(&copy);
    ASSERT_EQ(GarbageBoy::SpawnThis(source), &copy);
    EXPECT_EQ(pose(), first) << path;
  }
}

TEST_F(GarbageBoyTest, ACopyThatLostAPartIsReplaced) {
  GarbageBoy::ManageRecycleBin(bin);
  const Ref<GameObject> broken = Spawn();
  broken->Find("lid")->Destroy();
  GarbageBoy::DespawnThis(broken);
  EXPECT_TRUE(Spawn()->Find("lid"));
  EXPECT_FALSE(broken);
}

TEST_F(GarbageBoyTest, TheHardLimitHoldsAlsoWhenACopyComesBackTwice) {
  bin->_ImposeHardLimit = true;
  GarbageBoy::ManageRecycleBin(bin);
  GameObject* last = nullptr;
  for (int i = 0; i < 5; ++i) ASSERT_TRUE(last = Spawn());
  EXPECT_FALSE(Spawn());
  GarbageBoy::DespawnThis(last);
  GarbageBoy::DespawnThis(last);
  EXPECT_EQ(Spawn(), last);
  EXPECT_FALSE(Spawn());
}

TEST_F(GarbageBoyTest, ALateReturnLeavesTheNextUserAlone) {
  GarbageBoy::ManageRecycleBin(bin);
  GameObject* const copy = Spawn();
  GarbageBoy::DespawnThisAfterDelay(copy, 1);
  GarbageBoy::DespawnThis(copy);
  ASSERT_EQ(Spawn(), copy);
  GarbageBoy::DespawnThisAfterDelay(copy, 2);
  Advance(1.5);
  EXPECT_TRUE(copy->IsActive());
  Advance(1);
  EXPECT_FALSE(copy->IsActive());
}

TEST_F(GarbageBoyTest, UnpooledObjectsAreDestroyed) {
  const Ref<GameObject> plain = Spawn();
  GarbageBoy::ManageRecycleBin(bin);
  const Ref<GameObject> renamed = Spawn();
  renamed->SetName("crate 12");
  GarbageBoy::DespawnThis(plain);
  GarbageBoy::DespawnThis(renamed);
  EXPECT_FALSE(plain);
  EXPECT_FALSE(renamed);
}

TEST_F(GarbageBoyTest, CullsAtItsIntervalAndEndsWithTheScene) {
  bin->instancesCountToPreallocate = 12;
  bin->Culling_ExcessTemplates = true;
  GarbageBoy::ManageRecycleBin(bin);
  Advance(10.1);
  EXPECT_EQ(bin->IdleCount(), 5);
  bin->AllocateSceneObjects(3);
  bin->CullingExcessObjects();
  EXPECT_EQ(bin->IdleCount(), 8);

  GarbageBoy::Home()->KeepAcrossScenes();
  Scenes::SetActive(Scenes::Create("first").Name());
  EXPECT_EQ(GarbageBoy::SpawnThis("crate")->GetScene(), &Scenes::Active());
  Scenes::SetActive(Scenes::Create("second").Name());
  EXPECT_FALSE(GarbageBoy::SpawnThis("crate"));
}

}  // namespace
