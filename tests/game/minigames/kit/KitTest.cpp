#include <memory>
#include <string>
#include <string_view>

#include "engine/audio/Audio.h"
#include "engine/device/StandIns.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteView.h"
#include "engine/files/UserFiles.h"
#include "engine/input/Touch.h"
#include "engine/json/Json.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/run/Workers.h"
#include "engine/time/Clock.h"
#include "game/minigames/kit/audio/AudioCase.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/audio/Vibration.h"
#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/effects/FloatingTextController.h"
#include "game/minigames/kit/effects/ParticlesController.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/pool/Pool.h"
#include "game/minigames/kit/pool/PoolManager.h"
#include "game/minigames/kit/save/GlobalSave.h"
#include "game/minigames/kit/save/PrefsSettings.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/start/GameLoading.h"
#include "game/minigames/kit/start/LoadingGraphics.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/shelf/AbstractStateMachine.h"
#include "game/minigames/shelf/BaseButton.h"
#include "game/minigames/shelf/FloatingTextBehaviour.h"
#include "game/minigames/shelf/RingEffectController.h"
#include "game/minigames/shelf/SavePresets.h"
#include "game/minigames/shelf/SmartToggle.h"
#include "game/minigames/shelf/ToggleType.h"
#include "game/minigames/shelf/UIParticle.h"
#include "game/minigames/shelf/UIParticleEmitter.h"
#include "tests/support/EngineTest.h"

namespace tilematch {

namespace {

class TileKit : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    GameObject::Create("camera").SetTag("MainCamera");
    Scenes::Find("camera")->Add<Camera>();
    GameObject::Spawn("tilematch/kit");
    GameObject::Create("pools").Add<PoolManager>();
    Step();
  }

  static GameObject& Spawn(std::string_view json) { return Template::Parse("thing", json)->Spawn(); }
};

TEST_F(TileKit, EasingsKeepTheirEndsAndShapes) {
  for (const Ease::Type type : EnumValues<Ease::Type>()) {
    EXPECT_NEAR(Ease::Interpolate(0, type), 0, 0.002) << EnumName(type);
    EXPECT_NEAR(Ease::Interpolate(1, type), 1, 0.002) << EnumName(type);
  }
  EXPECT_NEAR(Ease::Interpolate(0.5f, Ease::Type::BackIn), -0.375, 1e-5);
  EXPECT_NEAR(Ease::Interpolate(4 / 11.0f, Ease::Type::BounceOut), 1, 1e-4);
  EXPECT_NEAR(Ease::Interpolate(0.25f, Ease::Type::QuadOutIn), 0.125, 1e-5);
  EXPECT_NEAR(Ease::Interpolate(0.5f, Ease::Type::CubicOut), 0.875, 1e-5);
}

TEST_F(TileKit, TweensWaitFollowTheirClockAndEndWithTheirObject) {
  GameObject& scaled = GameObject::Create("scaled");
  GameObject& real = GameObject::Create("real");
  GameObject& doomed = GameObject::Create("doomed");
  int done = 0;
  const SimpleCallback count(Forever(), [&] { ++done; });
  DOMove(scaled, {4, 0}, 1, {0.5f})->OnComplete(count);
  DOMove(real, {4, 0}, 1, {.unscaledTime = true})->OnComplete(count);
  DOMove(doomed, {4, 0}, 1)->OnComplete(count);
  doomed.Destroy();
  Clock::SetScale(0);
  Advance(2);
  EXPECT_EQ(real.Position().x, 4);
  Clock::SetScale(1);
  Advance(0.45);
  EXPECT_EQ(scaled.Position().x, 0);
  Advance(1.1);
  EXPECT_EQ(scaled.Position().x, 4);
  EXPECT_EQ(done, 2);

  const auto collection = Tween::BeginTweenCaseCollection();
  for (int i = 0; i < 301; ++i) Tween::DelayedCall(0.01f * float(i % 7), {});
  Tween::EndTweenCaseCollection();
  collection->OnComplete(count);
  EXPECT_NE(Log::Recent().back().find("Current size - 350"), std::string::npos);
  Advance(0.2);
  EXPECT_EQ(done, 3);
}

TEST_F(TileKit, AComponentTweenLoops) {
  GameObject& thing = Spawn(
      R"({ "components": { "DoScaleTween": { "target": [2, 2, 2], "loopAmount": 3, "loopType": "Increment" } } })");
  Advance(5);
  EXPECT_EQ(thing.LocalScale().x, 4);
}

TEST_F(TileKit, APoolHandsOutTheFirstIdleCopyAndGrowsByOne) {
  Pool pool({Template::Parse("thing", "{}"), 2, true});
  GameObject* const first = pool.GetPooledObject();
  pool.GetPooledObject()->Destroy();
  EXPECT_NE(pool.GetPooledObject(), nullptr) << "a destroyed copy is replaced";
  EXPECT_NE(pool.GetPooledObject()->Name().find(" e"), std::string::npos);
  first->SetActive(false);
  EXPECT_EQ(pool.GetPooledObject(), first);
  EXPECT_EQ(pool.PooledObjects().size(), 3u);

  Pool fixed({"weighted", {{Template::Parse("never", "{}"), 0}, {Template::Parse("always", "{}"), 100}}, 1, false});
  EXPECT_TRUE(fixed.GetPooledObject()->Name().starts_with("always"));
  EXPECT_EQ(fixed.GetPooledObject(), nullptr);

  Pool partly({"partly", {{nullptr, 0}, {Template::Parse("there", "{}"), 100}}, 1, true});
  EXPECT_TRUE(partly.GetPooledObject()->Name().starts_with("there"));
  EXPECT_EQ(partly.GetMultiPooledObjectByIndex(0), nullptr);
}

TEST_F(TileKit, TheSaveKeepsRecordsThatNobodyAskedForAndSetsATornFileAside) {
  SaveController::GetSaveObject<SimpleIntSave>("a")->Value = 7;
  SaveController::Save(false);
  Step(5);
  EXPECT_FALSE(UserFiles::Exists("save")) << "nothing was marked";
  SaveController::Save(true);
  for (const bool asks : {false, true}) {
    Restart();
    SaveController::Initialise(false);
    EXPECT_TRUE(!asks || SaveController::GetSaveObject<SimpleIntSave>("a")->Value == 7);
    SaveController::Save(true);
  }
  const auto expectAfterTearing = [&](int value, const auto& tear) {
    tear("save", "{\"saveObj");
    Restart();
    SaveController::Initialise(false);
    EXPECT_EQ(SaveController::GetSaveObject<SimpleIntSave>("a")->Value, value);
  };
  expectAfterTearing(7, &UserFiles::Write);
  expectAfterTearing(0, &UserFiles::WriteDurably);
  EXPECT_TRUE(UserFiles::Exists("save.unreadable"));
}

TEST_F(TileKit, OfManySavesByWorkersTheLastStaysAndNoneOutlivesADeletion) {
  setup.workers = true;
  for (const bool deletes : {false, true}) {
    Restart();
    SaveController::Initialise(false);
    for (int value = 1; value <= 20; ++value) {
      SaveController::GetSaveObject<SimpleIntSave>("a")->Value = value;
      SaveController::Save(true);
    }
    EXPECT_TRUE(Workers::IsBusy());
    if (deletes) SaveController::DeleteSaveFile();
    while (Workers::IsBusy()) Step();
    Restart();
    SaveController::Initialise(false);
    EXPECT_EQ(SaveController::GetSaveObject<SimpleIntSave>("a")->Value, deletes ? 0 : 20);
  }
}

TEST_F(TileKit, SoundsKeepTheirDistanceAndTheStoredVolume) {
  AudioController::SetVolume(0.5f);
  PrefsSettings::Load();
  EXPECT_EQ(PrefsSettings::GetFloat(PrefsSettings::Key::Volume), 0.5f);
  EXPECT_THROW(PrefsSettings::GetInt(PrefsSettings::Key::Volume), std::invalid_argument);
  for (const double wait : {0.1, 0.25, 0.0}) {
    AudioController::PlaySound(AudioController::GetSounds().tileClick, 0.8f, 1, 0.2f);
    Advance(wait);
  }
  EXPECT_EQ(Audio::TimesPlayed("tiles/tap"), 2);
  EXPECT_FLOAT_EQ(Audio::Played().back().volume, 0.4f);
}

TEST_F(TileKit, ASmartSoundReportsItsEndAlsoWhenDroppedButNotWhenStopped) {
  int ends = 0;
  const SimpleCallback count(Forever(), [&] { ++ends; });
  AudioController::PlaySmartSound(AudioController::GetSounds().tileClick)->OnComplete(count);
  const auto music = AudioController::PlaySmartMusic(AudioController::GetSounds().levelComplete);
  music->OnComplete(count);
  AudioController::StopStream(*music, 0.2f);
  Advance(3);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(music->source->IsPlaying());
}

TEST_F(TileKit, AVibrationPatternRepeatsUntilItIsCancelled) {
  for (const auto& [repeat, pulses] : {std::pair{-1, 2}, {2, 4}}) {
    StandIns::ClearRecorded();
    Vibration::Vibrate({100, 100, 100, 100}, repeat);
    Advance(0.88);
    Vibration::Cancel();
    Advance(1);
    EXPECT_EQ(StandIns::Count("System.Vibrate"), Vibration::IsOnMobile() ? pulses : 0);
  }
}

TEST_F(TileKit, PresetsAreFoundByTheirPrefix) {
  using enum SavePresetType;
  UserFiles::Write(SavePresets::GetPresetPath("rich", Custom), "{}");
  UserFiles::Write(SavePresets::GetPresetPath("7", Level), "{}");
  EXPECT_EQ(SavePresets::GetAllSaveNames(Custom), std::vector<std::string>{"rich"});
  SavePresets::RemoveSave("rich", Custom);
  EXPECT_FALSE(SavePresets::IsSaveExist("rich", Custom));
  EXPECT_TRUE(UserFiles::Exists("SavePresets/level7"));
}

TEST_F(TileKit, ATrailEmitsFromItsOwnersPoolAndSwitchesItselfOff) {
  GameObject& object = Spawn(R"({ "size": [1, 1], "components": { "UIParticleTrail": { "targetRect": "#",
      "settings": { "emissionPerSecond": 10 } } } })");
  UIParticleTrail& trail = *object.Get<UIParticleTrail>();
  trail.SetPool(std::make_shared<PoolGeneric<UIParticle>>(PoolSettings(
      Template::Parse("dot", R"({ "image": "", "components": { "UIParticle": {} } })"), 1, true, &object)));
  trail.IsPlaying = true;
  Advance(0.55);
  EXPECT_EQ(object.GetBelow<UIParticle>().size(), 5u);
  trail.IsPlaying = false;
  trail.DisableWhenReady = true;
  Advance(1.1);
  EXPECT_FALSE(object.IsActive());
}

TEST_F(TileKit, EveryShortcutReachesItsResult) {
  using Shortcut = TweenPtr (*)(GameObject&, float, float, const TweenTiming&);
  GameObject& thing = GameObject::Create("thing");
  float to = 0;
  for (const Shortcut axis : {DOLocalMoveX, DOLocalMoveY, DOLocalMoveZ, DOScaleX, DOScaleY, DOScaleZ})
    axis(thing, ++to, 0.2f, {});
  DOLookAt2D(thing, {0, 9}, 0.2f);
  GameObject& flyer = GameObject::Create("flyer");
  DOBezierMove(flyer, {2, 0}, {0, 4}, 1);
  DORotateConstant(flyer, {0, 0, 30}, 1);
  Advance(0.5);
  EXPECT_EQ(thing.LocalPosition(), Vec3(1, 2, 3));
  EXPECT_EQ(thing.LocalScale(), Vec3(4, 5, 6));
  EXPECT_NEAR(thing.Angle(), 90, 0.01);
  EXPECT_NEAR(flyer.Position().y, 2, 0.05);
  Advance(0.6);
  EXPECT_EQ(flyer.Position(), Vec3(2, 0));
  EXPECT_NEAR(flyer.LocalAngle(), 30, 0.01);
}

TEST_F(TileKit, TheLoadingScreenStaysTwoSecondsAndUntilTheGameIsReady) {
  Advance(4);
  EXPECT_NE(Scenes::FindOne<LoadingGraphics>(), nullptr);
  GameLoading::MarkAsReadyToHide();
  Advance(0.7);
  EXPECT_EQ(Scenes::FindOne<LoadingGraphics>(), nullptr);
}

TEST_F(TileKit, ParticlesAreCountedFromTheirDelayToTheirEnd) {
  GameObject::Create("particles").Add<ParticlesController>().Initialise();
  ParticlesController::RegisterParticle("puff", Template::Parse("puff", R"({ "burst": "puff" })"));
  ParticlesController::PlayParticle("puff", 0.5f);
  for (const auto& [wait, count] : {std::pair{0.4, 0}, {0.2, 1}, {2.0, 0}}) {
    Advance(wait);
    EXPECT_EQ(ParticlesController::ActiveParticlesCount(), count);
  }
}

TEST_F(TileKit, AnEmitterFiresItsRateAndItsBursts) {
  WriteContent("templates/dot.json", R"({ "image": "", "components": { "UIParticle": {} } })");
  Restart();
  GameObject& emitter =
      Spawn(R"({ "size": [1, 1], "components": { "UIParticleSystem": { "settings": { "uiParticleTemplate": "dot",
      "emissionPerSecond": 10, "lifetime": { "firstValue": 5, "secondValue": 5 }, "bursts": [{ "count": 4, "loopsCount": 3, "interval": 0.2 }] } } } })");
  Advance(1.05);
  EXPECT_EQ(emitter.GetBelow<UIParticle>().size(), 10u + 12);
}

TEST_F(TileKit, AStateMachineFollowsItsTransitions) {
  enum class Mood { Calm, Busy };
  auto& machine = GameObject::Create("machine").Add<AbstractStateMachine<Mood>>();
  bool isCalled = false;
  auto busy = std::make_unique<StateBehavior<Component>>(&machine);
  StateBehavior<Component>& work = *busy;
  machine.states[Mood::Calm] = {
      std::make_unique<StateBehavior<Component>>(&machine),
      {{StateTransitionType::Independent, [&](Mood& next) { return next = Mood::Busy, isCalled; }}}};
  machine.states[Mood::Busy] = {std::move(busy),
                                {{StateTransitionType::OnFinish, [](Mood& next) { return next = Mood::Calm, true; }}}};
  machine.StartMachine();
  Step(2);
  EXPECT_EQ(machine.CurrentState, Mood::Calm);
  isCalled = true;
  Step(2);
  EXPECT_EQ(machine.CurrentState, Mood::Busy);
  work.InvokeOnFinished();
  EXPECT_EQ(machine.CurrentState, Mood::Calm);
}

TEST_F(TileKit, AToggleReplacesAValueOnlyWhileItIsOn) {
  IntToggle toggle = Json::Read<IntToggle>(R"({ "newValue": 7 })").value();
  EXPECT_EQ(toggle.Handle(3), 3);
  toggle.enabled = true;
  EXPECT_EQ(toggle.Handle(3), 7);
}

TEST_F(TileKit, AmountsAreShortened) {
  const std::pair<int, const char*> cases[] = {
      {999, "999"}, {1500, "1.5K"}, {25000, "25K"}, {150900, "150K"}, {1000000, "1M"}};
  for (const auto& [amount, text] : cases) EXPECT_EQ(CurrenciesHelper::Format(amount), text);
}

TEST_F(TileKit, RingsAndFloatingTextsReturnToTheirPools) {
  WriteContent("templates/ring.json", R"({ "sprite": "fx/wave" })");
  WriteContent("templates/word.json",
               R"({ "text": "", "components": { "FloatingTextHitBehaviour": { "floatingText": "#" } } })");
  Restart();
  GameObject::Create("tweens").Add<Tween>().Initialise(10, 0, 0, false);
  Spawn(R"({ "components": { "RingEffectController": { "ringEffectTemplate": "ring" },
      "FloatingTextController": { "floatingTextCases": [{ "name": "hit", "floatingTextBehaviour": "word" }] } } })")
      .Get<FloatingTextController>()
      ->Inititalise();
  RingEffectController::SpawnEffect({}, 2, 1, Ease::Type::Linear);
  const GameObject& ring = Scenes::FindOne<SpriteView>()->Object();
  const GameObject& word = FloatingTextController::SpawnFloatingText("hit", "5", {})->Object();
  Advance(0.5);
  EXPECT_NEAR(ring.LocalScale().x, 1.05, 0.04);
  EXPECT_TRUE(word.IsActive());
  Advance(1);
  EXPECT_FALSE(ring.IsActive() || word.IsActive());
}

TEST_F(TileKit, AButtonActsOnlyWhenTheFingerLiftsOverIt) {
  GameObject& object = Spawn(R"({ "image": "", "components": { "UXButton": { "graphic": "#" } } })");
  UXButton& button = *object.Get<UXButton>();
  int clicks = 0;
  button.onClick.Add(Forever(), [&] { ++clicks; });
  for (const auto& [interactable, over] : {std::pair{true, true}, {true, false}, {false, true}}) {
    button.SetInteractable(interactable);
    button.OnPressed({});
    button.OnReleased({.over = over ? &object : nullptr});
    Advance(0.2);
    EXPECT_EQ(object.LocalScale().x, 1);
    EXPECT_EQ(clicks, 1);
  }
}

TEST_F(TileKit, ASwitchTurnsBackInMidSlide) {
  GameObject& object = Spawn(R"({ "size": [200, 50], "children": [{ "name": "knob", "image": "", "size": [100, 50] }],
      "components": { "SmartToggle": { "movableElement": "#knob", "enableText": "#knob", "disableText": "#knob" } } })");
  int changes = 0;
  object.Get<SmartToggle>()->OnStateChanged.Add(Forever(), [&] { ++changes; });
  for (const double wait : {0.05, 0.3}) {
    object.Get<SmartToggle>()->OnReleased({});
    Advance(wait);
  }
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(object.Find("knob")->LocalPosition().x, -50);
}

TEST_F(TileKit, TweensShareAnObjectByAxisAndFollowPathsAndTargets) {
  GameObject& free = GameObject::Create("free");
  GameObject& walker = GameObject::Create("walker");
  GameObject& follower = GameObject::Create("follower");
  DOMoveX(free, 2, 1);
  DOMoveY(free, 3, 0.5f);
  DoPath(walker, {{4, 0}, {4, 4}}, 1);
  DoFollow(follower, &walker, 1.2f);
  Advance(0.5);
  EXPECT_NEAR(Distance(walker.Position(), {4, 0}), 0, 0.2);
  Advance(1);
  EXPECT_EQ(free.Position(), Vec3(2, 3));
  EXPECT_EQ(follower.Position(), Vec3(4, 4));
}

}  // namespace

}  // namespace tilematch
