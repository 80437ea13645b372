#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Drawable;
class Image;

// A small change to a character that can be taken back; the story's progress says which of the two holds.
class BaseCharacterAction : public Component {
 public:
  virtual void PerformAction() = 0;
  // Does nothing before the first PerformAction.
  virtual void RevertAction() = 0;

 protected:
  bool isActionPerform = false;
};

// Fields: objectTOOnOff (a component), stateToChange.
class CharacterActionBehaviorOnOffState final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionBehaviorOnOffState>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<Component> objectTOOnOff;
  bool stateToChange = false;
};

// Fields: objectTOOnOff (an object), stateToChange.
class CharacterActionObjectOnOffState final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionObjectOnOffState>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<GameObject> objectTOOnOff;
  bool stateToChange = false;
};

// Leaves the size as it is. Fields: _objectToPerformAction, _newSize, _defaultSize.
class CharacterActionSizeChange final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionSizeChange>& type);
  void PerformAction() override { isActionPerform = true; }
  void RevertAction() override {}

 private:
  Ref<GameObject> _objectToPerformAction;
  Vec3 _newSize;
  Vec3 _defaultSize;
};

// Fields: skinnedMeshRenderer (an Image), newMaterial and oldMaterial (sprites).
class CharacterActionTextureChange final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionTextureChange>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<Image> skinnedMeshRenderer;
  SpritePtr newMaterial;
  SpritePtr oldMaterial;
};

// Fields: skinnedMeshRenderer (whatever draws), newRenderQueue and oldRenderQueue (sorting orders).
class CharacterRenderQueueChange final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterRenderQueueChange>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<Drawable> skinnedMeshRenderer;
  int newRenderQueue = 0;
  int oldRenderQueue = 0;
};
