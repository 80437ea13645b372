#pragma once

#include <map>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"
#include "game/shell/helpers/DoubleTap.h"

class Animator;
class ChatBaseElement;
class Image;
class MansionChatArea;
class NextElement;
class SpeakerImage;

// The one window of all dialogues: it shows a speech, waits for the tap, and lets everybody leave at the end.
// Fields: Canvas (the parent of the slots), Speech, DebugTitle, NextButton, speakers, Things,
// DarkImg, DialogueBlackScreen.
class MansionChatWindow : public Component {
 public:
  class Factory : public Tracked {
   public:
    // Made at the first call, and kept with its scene.
    MansionChatWindow& Create();

   protected:
    virtual std::string_view TemplatePath() const { return _ResourcePath; }

   private:
    Ref<MansionChatWindow> _activeWindow;
  };

  static constexpr char _ResourcePath[] = "Dialog/DialogWindow";
  // The last one made.
  static inline Ref<MansionChatWindow> Instance;

  static void Describe(Description<MansionChatWindow>& type);
  // False when no dialogue is on the screen.
  static bool SkipIfShown();

  // Without `next` this is the last speech.
  void Init(const ::Speech& speech, std::string_view dialogId, Callback<> next, Callback<> end);
  void Show();
  void Initiate() { Show(); }
  // Ends the dialogue, whichever speech is showing.
  void Skip() { Close(_endCallback); }
  void Close(Callback<> callback);
  void SetDarkImage(bool shown);
  // One that is shown already stays; none for an empty name.
  void ShowThing(const std::string& name);
  // Only on one side, so that the other stays bright.
  void DarkenHalf(Side half);
  void ShowBlackScreen();
  virtual void HideBlackScreen();

  void OnCreated() override;
  // Talk is never drowned by the music.
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<MansionChatArea> Speech;
  Ref<NextElement> NextButton;
  std::vector<Ref<SpeakerImage>> speakers;
  std::map<Side, Ref<SpeakerImage>> speakerDic;
  Ref<GameObject> Things;
  Ref<Image> DarkImg;
  // Everybody has left, or has had the time to.
  bool IsCompleted = false;

 protected:
  virtual void Register() { Instance = this; }
  virtual void FillSlots(const ::Speech& speech);
  virtual void HideInBetweenCharacter();

 private:
  void SortLayers();
  void AwaitTap();
  void KeepGuestBehindBox();
  void OnTap();
  void StartExit(const Callback<>& end);
  Routine WaitAndExit(Callback<> end);

  Ref<GameObject> Canvas;
  Ref<GameObject> thing;
  std::string thingName;
  // Its component belongs to the developers' tools, and is reached by the name of its operation.
  Ref<GameObject> DebugTitle;
  Ref<Animator> DialogueBlackScreen;
  std::vector<Ref<ChatBaseElement>> Elements;
  Side _mode = Side::None;
  Callback<> _callback;
  Callback<> _endCallback;
  std::string _dialogId;
  Running waitAndExit;
  Tween darkFade;
  Ref<Image> HalfDarkImg;
  Tween halfFade;
  size_t _speakerActionPerformedCount = 0;
  // A short line is typed out before its second half comes, and would be gone unread.
  DoubleTap doubleTap;
  bool isLeaving = false;
};
