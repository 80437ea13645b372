// Tests what authors can put into a room. Each thing gets a small template of its own.
#include <gtest/gtest.h>

#include "engine/draw/Particles.h"
#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "game/core/services/GameDelegates.h"
#include "game/devtools/shelf/TestAnimations.h"
#include "game/meta/makeover/episodes/MainTaskParticles.h"
#include "game/meta/mansion/ambient/MapParticlePlayer_S.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/mansion/selector/ChoiceSelectController.h"
#include "game/meta/shelf/CharacterItemsInterector.h"
#include "game/meta/shelf/ItemHoldArrowController.h"
#include "game/meta/shelf/MansionBlockerArea.h"
#include "game/meta/shelf/MansionDestroyAfterParticleEmitComplete.h"
#include "game/meta/shelf/MapAreaTaskLoader.h"
#include "game/meta/shelf/SuspenceContainer.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Player.h"
#include "tools/driver/Rooms.h"
#include "tools/driver/Story.h"

namespace {

GameObject& Dressing(const std::string& text, GameObject* parent = nullptr) {
  return Template::Parse("maid", text)->Spawn(parent);
}

TEST(RoomDressing, EveryMapParticlePlaysInItsPlaceAfterItsDelayAndGoes) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    for (int kind = 0; kind <= int(ParticleType::DustySmoke); ++kind) {
      SCOPED_TRACE(kind);
      GameObject& place =
          Dressing(Concat(R"({ "at": [2, 1], "components": { "MapParticlePlayer_S": { "particleType": ")",
                          EnumName(ParticleType(kind)), R"(", "Parent": "#", "KeepAttachedToParent": true,
        "IsSetProperties": true, "MainParticleData": { "startDelay": 3, "StartLifetime": 0.5 } } } })"));
      place.Get<MapParticlePlayer_S>()->GetAndPlayParticle();
      const Ref<Particles> effect = place.GetFirstBelow<Particles>();
      EXPECT_EQ(effect->Object().Position(), Vec3(2, 1, 0));
      game.Advance(3.2);
      ASSERT_TRUE(effect);
      game.Until("it has gone", [&] { return !effect; }, 2);
    }
  });
}

TEST(RoomDressing, EffectsTakeThemselvesAway) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    std::string gone;
    const auto watch = [&](const char* name, int duration) {
      auto& effect = *Dressing(Concat(R"({ "burst": "puff", "components": { "MansionDestroyAfterParticleEmitComplete": {
        "_duration": )",
                                      duration, "} } }"))
                          .Get<MansionDestroyAfterParticleEmitComplete>();
      effect.OnComplete = {Forever(), [&gone, name] { gone += name; }};
    };
    watch("timed ", 2);
    watch("burnt ", 0);
    const Ref<MainTaskParticles> sparkle =
        Dressing(R"({ "children": [ { "name": "a", "burst": "puff", "active": false } ],
      "components": { "MainTaskParticles": { "particleSystemsStartOnTrigger": ["#a"], "playDelay": 0.5, "waitTime": 1 } } })")
            .Get<MainTaskParticles>();
    sparkle->PlayAfterComplete({Forever(), [&] { gone += "sparkle "; }});
    game.Advance(0.4);
    EXPECT_EQ(gone, "");
    EXPECT_FALSE(sparkle->particleSystemsStartOnTrigger[0]->IsAlive());
    game.Advance(0.3);
    EXPECT_TRUE(sparkle->particleSystemsStartOnTrigger[0]->IsAlive());
    game.Advance(1.5);
    EXPECT_EQ(gone, "burnt sparkle timed ");
    EXPECT_FALSE(sparkle);
  });
}

TEST(RoomDressing, BlockersArrowsAndSuspenseKeepTheirTimes) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    GameObject& root =
        Dressing(R"({ "size": [9, 9], "clips": { "clips": { "clip": "Film", "length": 2, "tracks": {} } }, "children": [
      { "name": "blocker", "components": { "MansionBlockerArea": { "side": "LeftLast", "image": "#bar" } },
        "children": [ { "name": "bar", "image": "ui/white" } ] },
      { "name": "arrow", "components": { "ItemHoldArrowController": { "partList": ["#part0", "#part1"] } },
        "children": [ { "repeat": 2, "name": "part{i}", "image": "ui/white", "alpha": 0 } ] },
      { "name": "dread", "image": "ui/white", "alpha": 0, "components": { "SuspenceContainer": {
        "MyAnimClips": ["Film"], "MyAllImagesForFade": ["#"], "isFadeEffect": true, "DelayForFadeOut": 1 } } } ] })");
    auto& blocker = *root.GetFirstBelow<MansionBlockerArea>();
    auto& suspense = *root.GetFirstBelow<SuspenceContainer>();
    const GameObject& bar = *root.Find("bar");
    const Image& dread = *suspense.Object().Get<Image>();
    const Ref<ItemHoldArrowController> arrow = root.GetFirstBelow<ItemHoldArrowController>();
    int answers = 0;
    const Callback<> answer{&root, [&] { ++answers; }};

    blocker.Enter(answer);
    suspense.StartAnimateSubSuspence(0);
    const Promise<> full = arrow->StartAnimation();
    EXPECT_EQ(bar.Position().y, 300);
    EXPECT_EQ(suspense.GetAnimLength(0), 2);
    game.Advance(0.25);
    EXPECT_TRUE(full.IsPending());
    game.Advance(0.15);
    EXPECT_TRUE(full.IsResolved() && arrow);
    game.Advance(0.2);
    EXPECT_FALSE(arrow);
    EXPECT_EQ(std::tuple(answers, bar.Position().y, dread.Alpha()), std::tuple(1, 0.f, 1.f));

    blocker.Enter(answer);
    blocker.Exit(answer);
    game.Advance(1.6);
    EXPECT_EQ(std::tuple(answers, blocker.Object().IsActive(), dread.Alpha()), std::tuple(3, false, 0.f));
  });
}

TEST(RoomDressing, AClickPulsesWhatWasHitOnceAtATime) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    const GameObject& vase =
        Dressing(R"({ "hit": { "shape": [90, 90], "touch": false }, "layer": "Background", "order": 5000,
      "components": { "CustomeMapObjectAnimSize": { "size": [0.5, 0.25, 0] } } })");
    ChoiceSelectController::instance->PlayClickAnimation();
    game.Advance(0.1);
    ChoiceSelectController::instance->PlayClickAnimation();
    game.Advance(0.05);
    EXPECT_NEAR(vase.LocalScale().x, 1.5, 0.06);
    EXPECT_NEAR(vase.LocalScale().y, 0.75, 0.03);
    game.Advance(0.4);
    EXPECT_EQ(vase.LocalScale(), Vec3::All(1));
  });
}

TEST(RoomDressing, ACharactersPropsFollowQuestsAnimationsAndCutscenes) {
  Play({.data = Player().Level(12).Prepare([] { Story::StartAt(5); })}, [](Game& game) {
    GuestStage stage(game);
    game.Prefs().Set("maidapron_Tasks", "apron");
    game.Prefs().Set("maidkept", "kept");
    GameObject& maid = Dressing(R"({ "components": {
        "CharacterComponentActions": { "MyActivityObjects": [ { "ObjectName": "hat", "ObjectActionsToPerform": ["#wear"] } ],
          "characterPerformCancelDatas": [
            { "ObjectName": "hat", "ActionPerformCharacterTaskNo": 1, "ActionCancelCharacterTaskNo": 9 },
            { "ObjectName": "apron", "ActionPerformCharacterTaskNo": 1, "ActionCancelCharacterTaskNo": 2 } ] },
        "CharacterItemsInterector": { "MyActivityObjects": [
          { "ObjectName": "mop", "ActivityObject": ["#mop"], "AnimName": ["sweep"],
            "_AllParticles": [ { "Particle": "#dust", "StartDelay": 0.5 } ] },
          { "ObjectName": "kept", "ActivityObject": ["#kept"], "AnimName": ["sweep"] },
          { "ObjectName": "ring", "isInvertedAction": true, "ActivityObject": ["#ring"], "AnimName": ["sweep"] } ] } },
      "children": [ { "name": "hat", "active": false }, { "name": "dust", "active": false },
        { "name": "wear", "components": { "CharacterActionObjectOnOffState": { "objectTOOnOff": "#hat", "stateToChange": true } } },
        { "name": "mop", "sprite": "ui/white" }, { "name": "kept", "sprite": "ui/white" }, { "name": "ring", "sprite": "ui/white" } ] })");
    const auto shown = [&] {
      std::string names;
      for (const GameObject* const prop : maid.Children()) {
        const SpriteView* const picture = prop->Get<SpriteView>();
        if (prop->IsActive() && prop->Name() != "wear" && (!picture || picture->Alpha() > 0))
          names += prop->Name() + " ";
      }
      return names;
    };
    game.Step(2);
    EXPECT_EQ(shown(), "hat ");
    EXPECT_EQ(game.Prefs().GetText("maidhat_Tasks"), "hat");
    EXPECT_FALSE(game.Prefs().Has("maidapron_Tasks"));

    maid.Get<CharacterItemsInterector>()->Turn_On_ObjectFor("sweep");
    game.Advance(0.6);
    EXPECT_EQ(shown(), "hat dust mop kept ring ");
    stage.Begin({"finish"});
    game.Advance(1.2);
    EXPECT_EQ(shown(), "hat kept ring ");
  });
}

TEST(RoomDressing, PlaceholdersGoWithTheirAreasDownloadOrTheirValue) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    const auto placeholderOf = [](int area) -> Ref<GameObject> {
      return Dressing(Concat(R"({ "children": [ { "name": "veil" } ], "components": { "AreaBlackImageUnlocker": {
        "ObjectsToRemoveAfterAreaDownload": ["#veil"], "areaID": )",
                             area, "} } }"))
          .Find("veil");
    };
    const Ref<GameObject> builtIn = placeholderOf(2), fourth = placeholderOf(4), fifth = placeholderOf(5);
    const GameObject& sign = Dressing(
        R"({ "components": { "AreaImageOnOffBySkinindex": { "DataKeyName": "sofa", "RequireValue": 2, "offObject": "#" } } })");
    game.Step(2);
    EXPECT_TRUE(fourth);
    Rooms::Open(game, 4);
    CacheAssetBundlesController::Instance->RefreshAndReloadAssetBundleDatas();
    game.Advance(1);
    EXPECT_TRUE(builtIn && !fourth && fifth);

    GameDelegates::onSkinIdIncrease.Raise("sofa", 3);
    GameDelegates::onSkinIdIncrease.Raise("lamp", 2);
    EXPECT_TRUE(sign.IsActive());
    GameDelegates::onSkinIdIncrease.Raise("sofa", 2);
    EXPECT_FALSE(sign.IsActive());
  });
}

TEST(RoomDressing, AWalkerSetsOffWhenSeenButNotInItsFirstSecond) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    GameObject& walker = Dressing(R"({ "sprite": "ui/white", "clips": { "clips": "room/sway", "speed": 0 },
      "components": { "VisibilityObject": { "Agent": "#" } } })");
    game.Advance(0.5);
    EXPECT_EQ(walker.Get<Animator>()->Speed(), 0);
    walker.SetPosition({100, 0, 0});
    game.Advance(1);
    walker.SetPosition({});
    game.Step(3);
    EXPECT_EQ(walker.Get<Animator>()->Speed(), 1.3f);
  });
}

TEST(RoomDressing, AuthorsPlayAndReloadAThingByHand) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GuestStage stage(game);
    MyMapTask& walls = *MyMapTaskController::instance->GetPlayable(stage.IdOf("walls"))->GetTask();
    Dressing(R"({ "components": { "DynamicStateChanger": { "TargetIndex": 3 } } })", &walls.Object());
    EXPECT_EQ(walls.GeneratedIndex, 3);

    auto& aid = GameObject::Create("aid").Add<TestAnimations>();
    aid.Task = &walls.Object();
    aid.Index = 2;
    aid.PlayState();
    game.Advance(2);
    aid.Index = 1;
    aid.PlayGiven();
    game.Advance(2);
    EXPECT_EQ(std::pair(walls.GeneratedIndex, walls.IDBeforeAnimPlay()), std::pair(1, 2));

    auto& loader = aid.Object().Add<MapAreaTaskLoader>();
    loader.Run(loader.LoadArea());
    game.Step(2);
    EXPECT_EQ(walls.GeneratedIndex, 2);
  });
}

}  // namespace
