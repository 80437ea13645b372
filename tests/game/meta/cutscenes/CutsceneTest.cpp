#include <gtest/gtest.h>

#include "engine/cloud/Documents.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/draw/SkeletonView.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Group.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/devtools/aids/DebugComponents.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/meta/cutscenes/dialogue/NameBanner.h"
#include "game/meta/cutscenes/dialogue/PortraitDoll.h"
#include "game/meta/cutscenes/dialogue/SpeakerEmotion.h"
#include "game/meta/cutscenes/dialogue/SpeakerImage.h"
#include "game/meta/cutscenes/engine/CutsceneSkipButton.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/cutscenes/transitions/EffectController.h"
#include "game/meta/cutscenes/transitions/VignetteView.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/shelf/DialogWindow.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/TermStore.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/game/meta/cutscenes/Theatre.h"
#include "tools/driver/Blemishes.h"

namespace {

using namespace Staging;

TEST(Cutscenes, CommandsRunByTheirRequirementsOrOneByOne) {
  InTheatre([](Game& game, Theatre& theatre) {
    game.Prefs().Set("UserUniqueIDForDataSave", "7");
    Documents::SetUser("7");
    const Promise<> end = theatre.Start({Waiting("1"), Waiting("1", {1}), Waiting("1", {1}), Waiting("3")});
    EXPECT_EQ(theatre.States(), "SIIS");
    game.Advance(1.1);
    EXPECT_EQ(theatre.States(), "CSSS");
    EXPECT_TRUE(IsHudHidden());
    const Promise<> second = CutsceneManager::Instance->PlayCutsceneByName("test");
    EXPECT_TRUE(second.IsRejected());
    game.Advance(1.5);
    EXPECT_EQ(TestCheckForCommadStuck::Instance->Completed.size(), 3u);
    EXPECT_EQ(TestCheckForCommadStuck::Instance->Pending.at(0).CommnadID, 4);
    game.Advance(1.5);
    EXPECT_TRUE(end.IsResolved() && !IsHudHidden() && TestCheckForCommadStuck::Instance->Pending.empty());
    EXPECT_EQ(theatre.heard, "[]");
    EXPECT_TRUE(game.Cloud().Peek("UserGameProgressData/7/Data/MapData").IsFound());

    theatre.Start({Waiting("1"), Waiting("0"), Waiting("1"), Waiting("1")});
    EXPECT_EQ(theatre.States(), "SIII");
    game.Advance(1.1);
    EXPECT_EQ(theatre.States(), "CCSI");
  });
}

TEST(Cutscenes, InterruptedSceneResumesWhereTheStageIsUnchanged) {
  InTheatre([](Game& game, Theatre& theatre) {
    const CutsceneCommandData away = Command("CameraSetCommand", {{"XPos", "1"}, {"OrthoSize", "3"}});
    const CutsceneCommandData back = Command("CameraSetCommand", {{"ResetData", "true"}});
    theatre.Write("test", {Waiting("1"), away, Waiting("1"), back, Waiting("1")});
    std::vector<int> played;
    const auto note = [&played](int commands) { played.push_back(commands); };
    CutsceneManager::Instance->PlayCutsceneByName("test", 0, {&theatre, note});
    game.Advance(4);
    EXPECT_THAT(played, testing::ElementsAre(0, 1, 1, 1, 4, 5));
    CutsceneManager::Instance->PlayCutsceneByName("test", 4);
    EXPECT_EQ(theatre.States(), "CCCCS");
    game.Advance(2);

    // SetDefaultCommand puts the guest into the room for the commands behind it. So a scene that is interrupted right
    // after SetDefaultCommand must play it again when it resumes.
    played.clear();
    theatre.Write("test", {Waiting("1"), Command("SetDefaultCommand"), Waiting("1")});
    CutsceneManager::Instance->PlayCutsceneByName("test", 0, {&theatre, note});
    game.Advance(3);
    EXPECT_THAT(played, testing::ElementsAre(0, 1, 1, 3));

    // After `back` the camera is in place again, but another room is still shown. So the scene can't resume there yet.
    played.clear();
    theatre.Write("test", {Waiting("1"), Command("SetEpisodeCommand", {{"EpisodeNumber", "2"}}), away, back,
                           Command("SetEpisodeCommand"), Waiting("1")});
    CutsceneManager::Instance->PlayCutsceneByName("test", 0, {&theatre, note});
    game.Advance(4);
    EXPECT_THAT(played, testing::ElementsAre(0, 1, 1, 1, 1, 5, 6));
  });
}

TEST(Cutscenes, WhatCannotBePlayedIsLoggedAndPassedOver) {
  InTheatre([](Game& game, Theatre& theatre) {
    theatre.WriteDialogue("silence", {});
    const std::pair<Commands, const char*> cases[] = {
        {{Command("Juggle")}, "Cutscene command implementation not found for Juggle 1"},
        {{Command("DogBarking")}, "not found for DogBarking"},
        {{Talk("nothing")}, "StartDialog:: Dialog Null::(1) StartDialog :  k:DialogId v:nothing"},
        {{Talk("silence")}, "has no speeches"},
        {{Command("StartDialog")}, "CommandID===> 1"},
        {{Command("StartSkinSelection", {{"ItemId", "1"}})}, "no skins"},
        {{Command("StartSkinSetSelection", {{"SkinSetId", "9999"}})}, "Task Id 9999 :: "},
        {{Command("CreateNewspaper", {{"Id", "9999"}})}, "no newspaper"},
        {{Command("StoryVideoPlayCommand", {{"templateName", "none"}, {"AreaID", "1"}})}, "Cant Find Video Prefab1"},
        {{Command("SubCutscene", {{"TaskGroupId", "none"}})}, "CutsceneNotFoundnone"},
        {{Command("SubCutscene", {{"TaskGroupId", "test"}})}, "contains itself"},
        {{Command("SomeTimeLaterTransition", {{"IsHideMode", "False"}})}, "SomeTimeLaterCanvas not found"},
        {{Waiting("1", {2}), Waiting("1", {1})}, "cannot complete their requirements"}};
    for (const auto& [commands, message] : cases) {
      theatre.log.clear();
      EXPECT_TRUE(theatre.Start(commands).IsResolved()) << message;
      EXPECT_TRUE(theatre.HasLogged(message)) << theatre.log;
      game.Advance(0.6);
      EXPECT_FALSE(IsHudHidden() || CutsceneManager::Instance->IsAnyCutsceneRunning()) << message;
    }
    // A command that can't be played doesn't stop a scene either that was interrupted after it and now resumes there.
    theatre.Write("test", {Command("StartSkinSetSelection", {{"SkinSetId", "9999"}}), Waiting("1")});
    CutsceneManager::Instance->PlayCutsceneByName("test", 1);
    EXPECT_EQ(theatre.States(), "CS");
    game.Advance(2);
    EXPECT_FALSE(IsHudHidden() || CutsceneManager::Instance->IsAnyCutsceneRunning());
  });
}

TEST(Cutscenes, OneTapSkipsTheDialogueAndHurriesTheRestButNotTheName) {
  InTheatre([](Game& game, Theatre& theatre) {
    theatre.WriteDialogue("chat",
                          {Line(1, "a", {At(Side::Left, "D-happy")}), Line(2, "b", {At(Side::Left, "D-calm")})});
    const Promise<> end = theatre.Start({Talk("chat"), Talk("chat"), Command("PlayerNameEnter"), Waiting("2")});
    const Group& button = *CutsceneManager::Instance->cutsceneSkipButton->Object().Get<Group>();
    game.Advance(0.95);
    EXPECT_EQ(button.Alpha(), 0);
    game.Advance(0.4);
    EXPECT_EQ(button.Alpha(), 0.5f);
    game.Advance(1);
    game.Tap("skipCutscene");
    EXPECT_EQ(Clock::Scale(), 3);
    game.UntilPopup("NameEnterPopup");
    EXPECT_EQ(theatre.heard + theatre.spoken, "[()a");
    EXPECT_EQ(Clock::Scale(), 1);
    game.Advance(0.5);
    game.Tap("ok");
    EXPECT_EQ(Clock::Scale(), 3);
    EXPECT_NEAR(theatre.RealSecondsUntil(end), 0.67, 0.06);
    EXPECT_EQ(Clock::Scale(), 1);
  });
}

TEST(Cutscenes, TheFifthHiddenTapHurriesAndStopskipEndsThatForGood) {
  InTheatre([](Game& game, Theatre& theatre) {
    CutsceneCommandData solemn = Waiting("1");
    solemn.stopskip = true;
    theatre.Start({Waiting("3"), solemn, Waiting("9")});
    for (int tap = 1; tap <= 5; ++tap) {
      game.Tap("hiddenSkip");
      EXPECT_EQ(Clock::Scale(), tap == 5 ? 3 : 1);
    }
    game.Advance(5);
    EXPECT_EQ(theatre.States(), "CCS");
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_EQ(CutsceneManager::Instance->cutsceneSkipButton->Object().Get<Group>()->Alpha(), 0);
  });
}

TEST(Cutscenes, TransitionsTakeTheirTimeAndLeaveNothing) {
  InTheatre([](Game& game, Theatre& theatre) {
    theatre.Write("inner", {Waiting("1")});
    const auto later = [](const char* hides) { return Command("SomeTimeLaterTransition", {{"IsHideMode", hides}}); };
    const std::pair<Commands, double> cases[] = {
        {{later("True"), later("False")}, 4.4},
        {{Command("BlackFade", {{"BlackComeTime", "0.5"}, {"BlackGoTime", "1"}, {"IdleDuration", "0.5"}})}, 2},
        {{Command("ShowCafe", {{"TransitionDuration", "2"}, {"LocatorAreaId", "1"}, {"LocatorName", ""}})}, 8.3},
        {{Command("RandomCutscene", {{"CutseneNames", "inner,inner"}}), Command("VignetteEffect")}, 1}};
    for (const auto& [commands, seconds] : cases) {
      EXPECT_NEAR(theatre.RealSecondsUntil(theatre.Start(commands)), seconds, 0.15) << commands[0].commandName;
      game.Advance(0.5);
      EXPECT_EQ(Scenes::Find("Transitions")->ChildCount(), 0);
    }
  });
}

TEST(Cutscenes, TheStoryNamesOnlyCommandsThatCanBeBuiltAndRead) {
  InTheatre([](Game&, Theatre& theatre) {
    CutsceneManager::Instance->RequirementValidation();
    CutsceneManager::Instance->ParseValidation();
    EXPECT_EQ(theatre.log.find("error"), std::string::npos) << theatre.log;
    EXPECT_FALSE(theatre.HasLogged("validation") || theatre.HasLogged("requirements")) << theatre.log;
  });
}

TEST(Cutscenes, AVerdictIsCommentedOnceAndTheCommandWaitsForTheSpeech) {
  InTheatre([](Game& game, Theatre& theatre) {
    MyMatch3LevelResultTracker& results = *game.Get<MyMatch3LevelResultTracker>();
    results.OnMatch3LevelEnd(LevelResultType::Win, 3, 20);
    const Promise<> first = theatre.Start({Command("MakeMatch3Conclusion")});
    game.Advance(1);
    EXPECT_TRUE(first.IsPending() && Scenes::Find("remarkPanel"));
    EXPECT_LT(theatre.RealSecondsUntil(first), 6);
    EXPECT_TRUE(theatre.Start({Command("MakeMatch3Conclusion")}).IsResolved());
  });
}

TEST(Remarks, WhatIsNotSaidOnComingHomeFromTheLevelIsNeverSaid) {
  Play({.data = Player().Level(25).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    const auto isMadeAtHome = [&game](bool isBusy) {
      LoadingManager::Instance->LoadMainScene();
      game.UntilScene(SceneNames::kMain);
      game.Until("the curtain is open", [&game] { return game.Find("hud/tasks"); });
      if (isBusy) game.Open("SettingsPopup");
      bool isMade = false;
      for (int second = 0; second < 8; ++second, game.Advance(1)) isMade |= game.Find("remarkPanel") != nullptr;
      if (isBusy) game.Back();
      return isMade;
    };
    for (const bool isBusy : {false, true}) {
      GameSteps::EnterLevel(game, 25);
      MyMatch3LevelResultTracker& results = *game.Get<MyMatch3LevelResultTracker>();
      results.ResultCommented = false;
      results.OnMatch3LevelEnd(LevelResultType::Win, 3, 20);
      EXPECT_NE(isMadeAtHome(isBusy), isBusy);
    }
    // The player comes home from a tile game.
    Scenes::LoadNow("Game");
    EXPECT_FALSE(isMadeAtHome(false));
  });
}

TEST(Dialogues, LinesAreTypedInTheirOrderAndTheFirstTapOnlyCompletesOne) {
  InTheatre([](Game& game, Theatre& theatre) {
    const std::string second(200, '2');
    const Speaker olivia = At(Side::Left, "D-happy");
    theatre.WriteDialogue("chat ", {Line(3, "3", {olivia}), Line(1, "1", {olivia}), Line(2, second, {olivia})});
    const Promise<> end = theatre.Start({Talk("chat"), Talk("chat")});
    game.Advance(1);
    theatre.NextLine();
    const MansionChatArea& box = *MansionChatWindow::Instance->Speech;
    const int typed = box.text->Visible();
    game.Step(3);
    EXPECT_EQ(box.text->Visible(), typed + 12);
    EXPECT_TRUE(Slot(Side::Left).IsEntered());
    game.Tap("nextSpeech");
    EXPECT_EQ(box.text->Visible(), box.text->Length());
    EXPECT_EQ(theatre.spoken, "1," + second);
    theatre.NextLine();
    theatre.NextLine();
    game.Advance(2);
    EXPECT_EQ(theatre.heard + theatre.spoken, "[()(1," + second + ",31");
    EXPECT_TRUE(MansionChatWindow::Instance->Object().IsActiveInTree());
    for (int again = 0; again < 2; ++again) MansionChatWindow::Instance->Skip();
    game.Advance(1);
    EXPECT_TRUE(end.IsResolved() && !MansionChatWindow::Instance->Object().IsActiveInTree());
    EXPECT_EQ(theatre.heard, "[()()]");
  });
}

TEST(Dialogues, EveryLineOfTheStoryReadsWellInEveryLanguage) {
  InTheatre([](Game& game, Theatre& theatre) {
    theatre.WriteDialogue("chat", {Line(1, "x", {At(Side::Left, "D-happy")})});
    const Promise<> end = theatre.Start({Talk("chat")});
    game.Advance(1);
    Text& line = *MansionChatWindow::Instance->Speech->text;
    for (const LanguageData& language : MyLocalizationManager::Instance->GetLanguages()) {
      MyLocalizationManager::Instance->ChangeLanguage(language.LanguageCode);
      game.Until("it is spoken", [&] { return Terms::Language() == language.LanguageCode; });
      for (const TermStore::Term& term : TermStore::Get().All()) {
        if (!term.key.starts_with("Story")) continue;
        line.SetTerm(term.key);
        EXPECT_EQ(FlawOf(line), "") << language.LanguageCode << " " << term.key << ": " << line.Shown();
      }
    }
  });
}

TEST(Dialogues, WhatALineNamesIsSeenWhileItIsSpoken) {
  InTheatre([](Game& game, Theatre& theatre) {
    std::vector<Speech> lines;
    for (const char* const thing : {"pen", "pen", "star", "", "buns"}) {
      lines.push_back(Line(int(lines.size()) + 1, "x", {At(Side::Left, "D-happy")}));
      lines.back().Thing = thing;
    }
    theatre.WriteDialogue("chat", lines);
    const Promise<> end = theatre.Start({Talk("chat")});
    game.Advance(1);
    std::vector<Ref<GameObject>> seen;
    for (int line = 0; line < 5; ++line) {
      const std::vector<GameObject*> shown = MansionChatWindow::Instance->Things->Children();
      ASSERT_EQ(shown.size(), line == 3 ? 0u : 1u) << line;
      seen.emplace_back(shown.empty() ? nullptr : shown.front());
      theatre.NextLine();
      game.Advance(0.5);
    }
    EXPECT_EQ(game.Find("things/picture"), nullptr);
    game.Until("the end", [&] { return end.IsResolved(); });
    EXPECT_TRUE(std::ranges::none_of(seen, [](const Ref<GameObject>& thing) { return bool(thing); }));
  });
}

TEST(Dialogues, ADoubleTapLeavesEvenTheShortestLineStanding) {
  InTheatre([](Game& game, Theatre& theatre) {
    const Speaker olivia = At(Side::Left, "D-happy");
    theatre.WriteDialogue("chat", {Line(0, "1", {olivia}), Line(1, "2", {olivia})});
    const Promise<> end = theatre.Start({Talk("chat")});
    game.Advance(1);
    for (int tap = 0; tap < 2; ++tap) {
      game.Tap("nextSpeech");
      game.Advance(0.15);
    }
    game.Advance(1);
    EXPECT_TRUE(end.IsPending());
    game.Tap("nextSpeech");
    game.Advance(1);
    EXPECT_TRUE(end.IsResolved());
  });
}

TEST(Dialogues, SpeakersChangePlacesAndEachIsSeenUnderHisOwnName) {
  InTheatre([](Game& game, Theatre& theatre) {
    game.Prefs().Set("CatName", "<b>Mia");
    Speaker cat = At(Side::Right, "K-happy");
    cat.speakerName = "character_19_name";
    Speaker henry = At(Side::Right, "H-happy");
    henry.emotionTemplateName = "old-key";
    const std::pair<Speaker, const char*> turns[] = {{At(Side::Right, "G-calm"), "Granny"},
                                                     {At(Side::Right, "P-calm"), "Mrs. Plum"},
                                                     {henry, "Henry"},
                                                     {cat, "<b>Mia"}};
    std::vector<Speech> lines = {Line(0, "x", {At(Side::Right, "C-happy")})};
    for (const auto& [speaker, name] : turns) lines.push_back(Line(0, "x", {speaker, At(Side::Left, "D-calm")}));
    theatre.WriteDialogue("chat", lines);
    theatre.Start({Talk("chat")});
    game.Advance(1.5);
    EXPECT_TRUE(game.Shows("Maya"));
    for (const auto& [speaker, name] : turns) {
      theatre.NextLine();
      const SpeakerImage& slot = Slot(Side::Right);
      EXPECT_FALSE(slot.IsEntered()) << name;
      game.Advance(0.8);
      EXPECT_TRUE(slot.IsEntered() && slot.image->IsRunning() && !slot.MainSpineObject) << name;
      EXPECT_TRUE(game.Shows(name) && !game.Shows("Maya") && !game.Shows("Olivia")) << name;
      EXPECT_EQ(bool(slot.emotion), !speaker.emotionTemplateName.empty()) << name;
      EXPECT_EQ(slot.Object().Sibling(), 5) << name;
    }
  });
}

// The last scene of episode 1 was interrupted. It goes on after a restart, when area 2 is already active.
TEST(Dialogues, TheGuestOfALastSceneKeepsHisNameInTheNextArea) {
  InTheatre([](Game& game, Theatre& theatre) {
    game.Prefs().Set("ActiveAreaNo", 2);
    theatre.WriteDialogue("chat", {Line(0, "x", {At(Side::Right, "C-happy")})});
    theatre.Write("test", {Talk("chat")});
    game.Get<CutsceneDataManager>()->GetCollection()->Cutscenes.front().episode = "1";
    CutsceneManager::Instance->PlayCutsceneByName("test");
    game.Advance(1.5);
    EXPECT_TRUE(game.Shows("Maya") && !game.Shows("Theo"));
    theatre.NextLine();
  });
}

TEST(Dialogues, GuestShowsTheLinesMoodAndStandsOnItsSide) {
  InTheatre([](Game& game, Theatre& theatre) {
    theatre.WriteDialogue("chat", {Line(0, "x", {At(Side::Left, "C-worried"), At(Side::Right, "S-calm")}),
                                   Line(1, "x", {At(Side::Right, "S-calm"), At(Side::Left, "C-surprised")}),
                                   Line(2, "x", {At(Side::Right, "D-calm")})});
    // On the main screen the dialogue shows a copy of the guest. In a task the guest itself steps to the speaker's
    // side.
    for (const bool isOnStage : {false, true}) {
      SCOPED_TRACE(isOnStage);
      GameObject& guest = *MakeoverStage::View()->MainSpineCharacter;
      const auto face = [&](const char* slot) {
        const Ref<GameObject> copy = Slot(Side::Left).MainSpineObject;
        return (copy ? *copy : guest).Get<SkeletonView>()->Slot(slot)->AttachmentName();
      };
      const Promise<> end = theatre.Start({Command(isOnStage ? "SetDefaultCommand" : "CutsceneWait"), Talk("chat")});
      game.Advance(5);
      EXPECT_EQ(face("brow-left") + face("mouth"), "features/brow-sadfeatures/mouth-sad");
      if (isOnStage) EXPECT_LT(guest.Position().x, 0);
      theatre.NextLine();
      game.Advance(1);
      EXPECT_EQ(face("mouth"), "features/mouth-surprised");
      theatre.NextLine();
      game.Advance(1);
      EXPECT_FALSE(guest.IsActiveInTree() || Slot(Side::Left).MainSpineObject);
      theatre.NextLine();
      game.Until("the end", [&] { return !end.IsPending(); });
    }
    MakeoverStage::View()->SetDefault();
    game.Advance(6);
    EXPECT_EQ(MakeoverStage::View()->MainSpineCharacter->Get<SkeletonView>()->Slot("mouth")->AttachmentName(),
              "features/mouth-sad");
  });
}

TEST(Dialogues, AHastyFingerEndsWithTheLastSpeakerOnStage) {
  InTheatre([](Game& game, Theatre& theatre) {
    std::vector<Speech> lines;
    for (const char* who : {"G-calm", "C-calm", "P-calm", "G-calm", "C-calm", "S-calm"}) {
      lines.push_back(Line(0, "x", {At(Side::Right, who)}));
    }
    theatre.WriteDialogue("chat", lines);
    theatre.Start({Talk("chat")});
    while (theatre.spoken.size() < lines.size() * 2 - 1) game.Tap("nextSpeech");
    game.Advance(1);
    EXPECT_TRUE(game.Shows("Lucas") && Slot(Side::Right).IsEntered() && !Slot(Side::Right).MainSpineObject);
  });
}

TEST(Dialogues, DialogWindowTranslatesWholeTextKeys) {
  InTheatre([](Game& game, Theatre& theatre) {
    DialogWindow::Factory factory;
    factory.Create().Init(Line(0, "names.cat", {At(Side::Left, "D-calm")}), "chat", {}, {});
    game.Advance(1);
    EXPECT_TRUE(game.Shows("What's the cat's name?") && DialogWindow::Instance && !MansionChatWindow::Instance);
    theatre.NextLine();
  });
}

TEST(Names, EachNameKeepsToItsOwnKey) {
  InTheatre([](Game& game, Theatre& theatre) {
    const auto names = [&] {
      std::string all;
      for (const char* key : {"GamePlayerName", "Login_UserName", "CatName", "DogName"}) {
        all += game.Prefs().GetText(key) + ";";
      }
      return all;
    };
    const auto pet = [](const char* type) { return Command("PetNameEnter", {{"PetName", type}}); };
    const Promise<> end = theatre.Start({Command("PlayerNameEnter"), pet("Cat"), pet("Dog")});
    theatre.Enter("Ada");
    EXPECT_EQ(names(), "Ada;Ada;;;");
    theatre.Enter("  ");
    game.Back();
    EXPECT_TRUE(game.Shows("Some of these characters can't be used!") &&
                PopupManager::Instance->IsOpen("PetNameEnterPopup"));
    Scenes::FindOne<InputField>()->SetText("Mia");
    theatre.Enter("");
    EXPECT_EQ(names(), "Ada;Ada;Mia;;");
    theatre.Enter("Sir Barksalot");
    EXPECT_EQ(names(), "Ada;Ada;Mia;Sir Barksal;");
    EXPECT_TRUE(end.IsResolved());

    game.Prefs().Set("Login_UserName", "Rose");
    PopupManager::Instance->Show("NameEnterSelectionPopup");
    game.Tap("NameEnterSelectionPopup/playerName");
    theatre.Enter("Ada");
    EXPECT_EQ(names(), "Ada;Ada;Mia;Sir Barksal;") << "what was typed counts for both";
    for (const char* button : {"NameEnterSelectionPopup/playerName", "catName"}) {
      game.Tap(button);
      theatre.Enter("");
    }
    EXPECT_EQ(names(), "Ada;Ada;Mia;Sir Barksal;");
  });
}

TEST(Vignette, ItComesBackWithTheNextStartAndGrowsWithAZoom) {
  DataFolder data = Player().Level(5);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EffectController::Instance->SetVignetteEffect({.isShow = true, .scaleMultiplier = 1.5f, .rotationZ = 20});
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(1);
    VignetteView& view = *game.Get<VignetteView>();
    EXPECT_EQ(view.Object().LocalAngle(), 20);
    view.SetEffectSizeOnCameraZoomCommand(2.7f);
    EXPECT_NEAR(view._material->_ScaleMultiplier, 3, 0.01);
  });
}

TEST(CutsceneRecords, BadTextHasFixedValuesAndAMissingKeyThrows) {
  Play({.open = "PopupStage"}, [](Game&) {
    const CutsceneCommandData command = Command("Any", {{"bad", "abc"}, {"good", "1.5"}});
    EXPECT_EQ(command.GetIntParam("bad"), 1);
    EXPECT_EQ(command.GetFloatParam("bad"), 0.25f);
    EXPECT_EQ(command.GetFloatParam("good"), 1.5f);
    EXPECT_FALSE(command.GetBoolParam("bad"));
    EXPECT_EQ(command.GetOptionalFloatParam("bad", 7), 7);
    EXPECT_ANY_THROW(command.GetOptionalIntParam("bad", 7));
    EXPECT_ANY_THROW(command.GetIntParam("missing"));
  });
}

}  // namespace
