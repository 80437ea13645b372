// Cheats that play parts of the story, such as cutscenes and dialogues.

#include "engine/device/System.h"
#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/aids/DebugComponents.h"
#include "game/devtools/cheats/PanelCheat.h"
#include "game/devtools/cheats/TypedNumber.h"
#include "game/devtools/story/GameAutoPlayer.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatManager.h"
#include "game/meta/cutscenes/engine/Cutscene.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/meta/mansion/episodes/MapAreaComponent.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/startup/loading/LoadingManager.h"

using namespace MansionTestArgumentHelper;

namespace {

// The position in this list is the value that GameAutoPlayer::ItemIndex receives: "Random" is 0
// and "NiceC" is 3. Reordering or inserting entries changes the meaning of every index after that
// point.
const std::vector<std::string> ItemList{"Random", "NiceA", "NiceB", "NiceC"};

// Turns the chosen name back into its index. The cheat must have filled its "Item" dropdown from
// ItemList in Prepare, because value() needs the argument to exist and the search needs the name
// to be in the list.
void SetItemChoice(const CheatBase& cheat) {
  const auto chosen = std::ranges::find(ItemList, GetDropdownArgument(cheat, "Item").value());
  GameAutoPlayer::ItemIndex = int(chosen - ItemList.begin());
}

}  // namespace

// Plays a cutscene by name, by number, or from JSON on the clipboard. The text field and the
// buttons for single cutscenes all go through Play, while "Play Last" and PlayClipBoard talk to
// the manager directly.
class MansionTestCutscene final : public PanelCheat {
 public:
  static constexpr char CheatCutsceneKey[] = "CheatCutsceneKey";

  static void Describe(Description<MansionTestCutscene>& type) {
    // Registers PlayClipBoard by its name, since Prepare adds no button for it.
    type.Base<PanelCheat>()
        .Inject(&MansionTestCutscene::_cutsceneManager)
        .Call("PlayClipBoard", &MansionTestCutscene::PlayClipBoard);
  }

  void Prepare() override {
    SetStringArgument(*this, "CutsceneName", Preferences::GetText(CheatCutsceneKey, "gamestart"));
    SetButtonArgument(*this, "Play Last", [this] { _cutsceneManager->PlayLastCutscene(); });
    for (const CutsceneData& record : _cutsceneManager->GetCutsceneDataList()) {
      // Copies the name into the callback. The button is pressed long after this loop has ended,
      // when the reference to the record can no longer be relied on.
      SetButtonArgument(*this, record.name, [this, name = record.name] { Play(name); });
    }
  }

  void ApplyCheat() override { Play(GetStringArgument(*this, "CutsceneName").value()); }

  // Stores the text first, then decides how to look it up. Text that is wholly a number is an ID,
  // so " 12 " plays ID 12, while "12a" fails to parse and is taken as a name. A cutscene whose
  // name consists only of digits can therefore not be reached by name here.
  void Play(const std::string& name) {
    SPrefs::SetString(CheatCutsceneKey, name);
    SPrefs::Save();
    if (const std::optional<int> id = TypedNumber<int>(name)) {
      _cutsceneManager->PlayCutsceneById(*id);
    } else {
      _cutsceneManager->PlayCutsceneByName(name);
    }
    HidePanel();
  }

  void PlayClipBoard() {
    // The name and the ID of -1 only label this temporary record. The clipboard fills nothing but
    // its data.
    CutsceneData record{.name = "SystemCopyBuffer", .id = -1};
    // On unreadable JSON the error is logged, nothing plays and the panel stays open, so that the
    // developer can copy again and retry.
    if (!Json::ReadInto(record.data, System::Current().Clipboard())) return Log::Error(Json::Error());
    _cutsceneManager->PlayCutsceneByData(record);
    HidePanel();
  }

 private:
  Ref<CutsceneManager> _cutsceneManager;
};
REGISTER_CHEAT(MansionTestCutscene);

// Starts a dialogue from a button or from a typed ID. Both routes end in ApplyCheat, with
// _dialogID carrying the choice between them.
class MansionTestDialog final : public PanelCheat {
 public:
  static void Describe(Description<MansionTestDialog>& type) {
    type.Base<PanelCheat>().Inject(&MansionTestDialog::_dialogManager).Inject(&MansionTestDialog::_dialogDataManager);
  }

  void Prepare() override {
    SetBoolArgument(*this, "TitleEnable", MansionChatDebugTitle::Active);
    SetStringArgument(*this, "DialogID", "");
    for (const MansionChat& dialog : _dialogDataManager->GetCollection().Dialogs) {
      SetButtonArgument(*this, dialog.id, [this, id = dialog.id] {
        _dialogID = id;
        // Goes through ApplyCheat instead of starting the dialogue here, so that a button press
        // also picks up the "TitleEnable" switch.
        ApplyCheat();
      });
    }
  }

  void ApplyCheat() override {
    MansionChatDebugTitle::Active = GetBoolArgument(*this, "TitleEnable").value();
    // Typed text replaces the stored ID. If the field is blank, the ID from the last button or the
    // last typed text stays, so applying again repeats that dialogue.
    if (std::string typed = GetStringArgument(*this, "DialogID").value(); !typed.empty()) _dialogID = std::move(typed);
    HidePanel();
    _dialogManager->StartDialog(_dialogID);
  }

 private:
  Ref<MansionChatManager> _dialogManager;
  Ref<MansionChatDataManager> _dialogDataManager;
  // Empty until a button is pressed or an ID is typed, and kept between uses of the panel.
  std::string _dialogID;
};
REGISTER_CHEAT(MansionTestDialog);

class MansionIntroTest final : public PanelCheat {
  void ApplyCheat() override {
    HidePanel();
    // _popupManager is inherited, which is why this class injects nothing of its own.
    _popupManager->Show("IntroPopup");
  }
};
REGISTER_CHEAT(MansionIntroTest);

class MansionNewspaperTest final : public CheatBase {
 public:
  static void Describe(Description<MansionNewspaperTest>& type) {
    type.Inject(&MansionNewspaperTest::_newspaperManager);
  }

  void Prepare() override { SetIntArgument(*this, "NewspaperDataId", 0); }

  void ApplyCheat() override {
    constexpr int kCoins = 500;
    // A reference, not a copy: a reward added below stays in the manager's collection. The next
    // use with the same ID then finds a reward and adds no second one.
    std::vector<NewspaperData>& all = _newspaperManager->NewspaperCollection->Newspapers;
    const auto data = std::ranges::find(all, GetIntArgument(*this, "NewspaperDataId").value(), &NewspaperData::Id);
    // An unknown ID ends the cheat without any message.
    if (data == all.end()) return;
    // Gives a newspaper without rewards 500 coins before the mailbox entry is made from it.
    // Existing rewards are left as they are.
    if (data->Rewards.empty()) data->Rewards.emplace_back(ExchangeTypeEnum::Score, int(ScoreTypeEnum::Coin), kCoins);
    _newspaperManager->AddNewspaperToMailbox(_newspaperManager->CreateNewspaperFromData(*data));
  }

 private:
  Ref<NewspaperManager> _newspaperManager;
};
REGISTER_CHEAT(MansionNewspaperTest);

class MansionJamCupsTutorialTest final : public PanelCheat {
 public:
  static void Describe(Description<MansionJamCupsTutorialTest>& type) {
    type.Base<PanelCheat>().Inject(&MansionJamCupsTutorialTest::_tutorialManager);
  }

  void Prepare() override {
    // The button and ApplyCheat do the same thing, so either control of the panel resets the
    // tutorial.
    SetButtonArgument(*this, "Reset Tutorial", [this] { ResetTutorial(); });
  }
  void ApplyCheat() override { ResetTutorial(); }

  void ResetTutorial() {
    _tutorialManager->ResetTutorial(TutorialDataType::JamCupsTutorial);
    HidePanel();
  }

 private:
  Ref<TutorialManager> _tutorialManager;
};
REGISTER_CHEAT(MansionJamCupsTutorialTest);

class MansionTestAutoPlay final : public PanelCheat {
 public:
  static void Describe(Description<MansionTestAutoPlay>& type) {
    type.Base<PanelCheat>().Inject(&MansionTestAutoPlay::_mockScoreManager).Inject(&MansionTestAutoPlay::_levelManager);
  }

  void Prepare() override {
    // The label, including its colon, is the key by which ApplyCheat finds the choice. Each entry
    // must be text that TypedNumber can read as a float.
    SetDropdownArgument(*this, "Timescale:", {"1", "0.5", "2", "4", "8"}, 0);
    SetBoolArgument(*this, "WithMatch3", false);
    SetDropdownArgument(*this, "Item", ItemList, 0);
  }

  void ApplyCheat() override {
    constexpr int kStars = 1000;
    // Falls back to normal speed twice over: a missing choice becomes "", which is not a number,
    // and that becomes 1. The scale stays in force after this cheat has finished.
    Clock::SetScale(TypedNumber<float>(GetDropdownArgument(*this, "Timescale:").value_or("")).value_or(1));
    HidePanel();
    SetItemChoice(*this);
    GameAutoPlayer::RunWithMatch3 = GetBoolArgument(*this, "WithMatch3").value();
    if (GameAutoPlayer::RunWithMatch3) {
      GameAutoPlayer::RunAfterSceneLoad = true;
    } else {
      // Without Match3, progress is set directly: the level goes to the count that the level
      // master gives for MainUser, and 1000 stars are stored.
      _mockScoreManager->SetLevelCheat(_levelManager->GetMaxLevelCount(CandyLevelTypeEnum::MainUser));
      SPrefs::SetInt(DBKeys::StarStorage, kStars);
    }
    // Comes last, so that the item, the mode and the progress are in place before the player runs.
    // Without a player in the scene, the settings still hold but nothing starts now.
    if (auto* const player = Scenes::FindOne<GameAutoPlayer>()) player->Run();
  }

 private:
  Ref<MyMockScoreManager> _mockScoreManager;
  Ref<MyCandyLevelMaster> _levelManager;
};
REGISTER_CHEAT(MansionTestAutoPlay);

// Plays all cutscenes that follow the current quest, up to the chosen quest. Hides the interface, because this is for
// making films of the game.
class MansionTestAutoPlayPromo final : public CheatBase {
 public:
  static void Describe(Description<MansionTestAutoPlayPromo>& type) {
    using Promo = MansionTestAutoPlayPromo;
    type.Inject(&Promo::_extendedQuestManager).Inject(&Promo::_questManager).Inject(&Promo::_cutsceneManager);
  }

  void Prepare() override {
    SetBoolArgument(*this, "MapOnly", false);
    // Proposes the last quest in the list, which covers the whole rest of the story. The list must
    // not be empty.
    SetIntArgument(*this, "QuestId", _questManager->questCollection->QuestList.back()->Id);
    SetDropdownArgument(*this, "Item", ItemList, 0);
  }

  void ApplyCheat() override {
    const bool isMapOnly = GetBoolArgument(*this, "MapOnly").value();
    const int target = GetIntArgument(*this, "QuestId").value();
    const std::vector<ActiveQuestPtr>& inPlay = _extendedQuestManager->GetActiveQuests();
    // Leaves before anything is changed, because back() below needs at least one active quest.
    if (inPlay.empty()) return;
    _cutsceneManager->CutsceneLogs = true;
    SetItemChoice(*this);
    // Adds a Group to canvases that lack one, so that each canvas can be hidden as a whole.
    // Nothing in this class shows them again.
    for (Canvas* const canvas : Scenes::FindAll<Canvas>()) canvas->Object().GetOrAdd<Group>().SetShown(false);
    for (MapAreaComponent* const area : Scenes::FindAll<MapAreaComponent>()) {
      area->ForceUnlock();
      area->SetUnlockTint(true);
    }
    Run(isMapOnly ? CutsceneExecutionMode::MapPromo : CutsceneExecutionMode::Promo, inPlay.back()->Id, target);
  }

  // Plays what leads to one quest but not yet to the other. If the trace for "from" is a, b and
  // the trace for "to" is a, b, c, d, then c and d play, in that order. If nothing is new, there
  // are no steps.
  void Run(CutsceneExecutionMode mode, int from, int to) {
    constexpr float kGap = 0.2f;
    const std::vector<std::string> before = _extendedQuestManager->GetBackTraceCutScenes(from, true);
    std::set<std::string> taken(before.begin(), before.end());
    std::vector<PromiseStep> steps;
    for (const std::string& name : _extendedQuestManager->GetBackTraceCutScenes(to, true)) {
      // insert() reports false for names that came before the starting quest and for repeats, so a
      // name is looked up and played at most once.
      const std::shared_ptr<Cutscene> cutscene =
          taken.insert(name).second ? _cutsceneManager->GetCutscene(name) : nullptr;
      if (!cutscene) continue;
      cutscene->ExecutionMode = mode;
      // A step only describes the start, which happens when its turn comes. Starting the cutscene
      // here would run all of them at once. The captured pointer keeps the cutscene alive until
      // then.
      steps.emplace_back([cutscene] { return cutscene->Start(); });
      // The pause is a step of its own after each cutscene, including the last.
      steps.emplace_back([] { return SceneButtonsUI::Instance->PromiseTimer.WaitFor(kGap); });
    }
    InTurn(_cutsceneManager, std::move(steps));
  }

 private:
  Ref<QuestTaskController> _extendedQuestManager;
  Ref<MyQuestManager> _questManager;
  Ref<CutsceneManager> _cutsceneManager;
};
REGISTER_CHEAT(MansionTestAutoPlayPromo);

// Lists the areas in which items have skins. The chosen skins are not used: applying the cheat only loads the main
// scene again.
class SkinTest final : public PanelCheat {
 public:
  static void Describe(Description<SkinTest>& type) {
    type.Base<PanelCheat>().Inject(&SkinTest::_loadingManager).Inject(&SkinTest::_itemDataManager);
  }

  void Prepare() override {
    // Only skinnable items create an entry, so areas without them get no dropdown. An area gets
    // one dropdown however many such items it has, and the map sorts them by area number.
    for (const ItemData& item : _itemDataManager->GetAllItems()) {
      if (item.skinnable) _areaItems[item.areaNo].push_back(item.id);
    }
    for (const auto& [area, items] : _areaItems) SetDropdownArgument(*this, Concat("Area ", area), _skinList, 0);
  }

  void ApplyCheat() override {
    HidePanel();
    _loadingManager->LoadMainScene();
  }

 private:
  Ref<LoadingManager> _loadingManager;
  Ref<ItemDataManager> _itemDataManager;
  std::map<int, std::vector<int>> _areaItems;
  const std::vector<std::string> _skinList{"Skin 1", "Skin 2", "Skin 3"};
};
REGISTER_CHEAT(SkinTest);
