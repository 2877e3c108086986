/*
 * Covers the call for a mech from the button to the landing, along with its texts, icon and
 * portraits. The button is really three faces in one place, for a meter that is filling, a mech
 * that can be called and a spot without room; MechdropUI gets all of them and their groups, so
 * that it can swap one for another. Both live faces call the same method and answer to the same
 * key. The spawner template holds the burst for the arrival, and the portraits are rendered from
 * the shop's models.
 */
#include "content/Builder.h"
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/picture/Emitters.h"
#include "content/picture/Portrait.h"
#include "content/texts/Texts.h"
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"
#include "content/vehicles/Mechs.h"
#include "content/weapons/ArsenalHud.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "hud/scores/MechdropUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/KeySigns.h"
#include "hud/windows/WalkWindow.h"
#include "vehicles/titans/MechdropControllerUI.h"
#include "vehicles/titans/TitanSpawner.h"

// The call for a mech: a meter, the button in it, and what comes down. And the marks that its pilot aims with.
namespace {

/// A disc with the mech's picture.
Image& AddMechFace(const Area& place, const char* name, const Color& disc, const Color& tint) {
  // Disc and picture are children of one group, so switching the picture's parent shows or hides
  // both. The callers rely on this when they take Parent() for the button.
  const Area room = Inside(AddGroup(place, name));
  AddIcon(room, "round", disc);
  Image& picture = AddImage(room.Inset(8));
  picture.keepsAspect = true;
  picture.color = tint;
  return picture;
}

void AddCallButton(MatchHud& hud, MechdropUI& standing) {
  const Area place = AtControl(hud.onFoot->object, "MechCall");
  // Hides the whole control outside this game, whatever state its faces are in.
  OnlyIn(*place.parent, TypeGame::MechdropV2);
  AddIcon(place, "round", Palette::Ink.WithAlpha(0.55f));

  standing.inactiveTitanTexture = AddMechFace(place.Inset(10), "filling", Palette::Ink, Color().WithAlpha(0.35f));
  // This face gets neither a button nor a key, so nothing happens on it while the meter fills.
  standing.spawnTitanButtonInactive = standing.inactiveTitanTexture->object.Parent();
  standing.activeTitanTexure1 = AddMechFace(place.Inset(10), "call mech", Palette::Orange, Color());
  standing.spawnTitanButtonEnabled = standing.activeTitanTexure1->object.Parent();
  Bind(MakeButton(*standing.spawnTitanButtonEnabled->Find<Widget>()), standing, "SpawnTitan");
  Animate(*standing.spawnTitanButtonEnabled, {ScaleTo(*standing.spawnTitanButtonEnabled, 1.07f, 0.4f)});
  // The key has to come before the sign, because AddSign looks up the control's key and throws if
  // it finds none.
  hud.AddKey("V", *standing.spawnTitanButtonEnabled);
  hud.AddSign(*standing.spawnTitanButtonEnabled);
  standing.activeTitanTexure2 = AddMechFace(place.Inset(10), "no room", Palette::Key, Color().WithAlpha(0.6f));
  standing.spawnTitanButtonDisabled = standing.activeTitanTexure2->object.Parent();
  AddIcon(Area(*standing.spawnTitanButtonDisabled, Vector2{44, 44}), "close", Palette::Red);
  // Still a working button: pressing it reaches SpawnTitan just like the other face.
  Bind(MakeButton(*standing.spawnTitanButtonDisabled->Find<Widget>()), standing, "SpawnTitan");
  // V is bound to two controls of the same urgency. That works because only the shown one is
  // pressed, so the two faces should not be on together.
  hud.AddKey("V", *standing.spawnTitanButtonDisabled);
  // Only the filling face is left on, as the state to begin with.
  for (const Ref<SceneObject>& face : {standing.spawnTitanButtonEnabled, standing.spawnTitanButtonDisabled}) Off(*face);

  // Laid over the full place while the faces are inset by 10, so the meter runs round them.
  standing.spawnTitanButtonBar = AddRing(place, Palette::Yellow);
  standing.tutorArrow = Off(AddIcon(Area(*place.parent, Rect{62, -50, 52, 52}), "back", Palette::Yellow)).object;
  // Beside the button, or above its sign.
  standing.tutorText = Off(SceneObject::Create("hint", place.parent->Parent()));
  // Both hints are built and OnlyForWay chooses between them, so the text can name the key for one
  // player and point at the button for another.
  const auto addHint = [&](const Area& area, bool isForKeys) {
    Widget& hint = AddPlate(area, "words");
    hint.object.Add<OnlyForWay>().isForKeys = isForKeys;
    AddHudLabel(Inside(hint).Inset(12, 4), Term(isForKeys ? "Match/CallMech_keys" : "Match/CallMech"), 22,
                Palette::Yellow)
        .maxLines = 2;
  };
  addHint({*standing.tutorText, Rect{118, -76, 350, 64}}, false);  // below the goal of the round
  addHint(AtScreen(*standing.tutorText, Side::High, Side::Low, {350, 148}, 8).CutTop(56), true);
}

}  // namespace

HUD_PIECE(HudLayer::Screens) {
  // Dereferences mechdropUI at once, so the round window must have it by the time this layer is
  // added.
  AddCallButton(hud, *hud.info->mechdropUI);
  AddTargetMarks(AddLayer(hud.root, "mech's target", HudDepth::Markers).Add<MechdropControllerUI>(), 1.2f);
}

TEXTS("Match") {
  text("CallMech", "Once the ring is full, call your mech here", "Когда кольцо заполнится, вызовите меха здесь");
  text("CallMech_keys", "Once the ring is full, V calls your mech", "Когда кольцо заполнится, нажмите V: придёт мех");
  text("NoRoomForMech", "No room for your mech here: turn to open ground",
       "Меху здесь тесно: повернитесь к открытому месту");
}

ICONS() {
  using namespace Figures;
  // Minus binds tighter than the bar in C++, so the slot is cut out of the body alone, and the
  // arms and legs are joined on afterwards. The arms at 8 and 40 mirror each other about 24.
  icon("mech", Box({24, 33}, {22, 13}, 3) - Box({24, 34}, {12, 4}, 1) | Box({8, 30}, {6, 16}, 2) |
                   Box({40, 30}, {6, 16}, 2) | Stroke({{18, 26}, {13, 16}, {17, 7}, {11, 7}}, 4.5f) |
                   Stroke({{30, 26}, {35, 16}, {31, 7}, {37, 7}}, 4.5f));
}

CONTENT_GROUP() {
  // The function keeps a reference to the model, so MechModels has to return a list that outlives
  // the content group.
  for (const MechModel& model : MechModels())
    content.AddBulk<PackedTexture>("AtlasGame/AG_" + model.id, [&model](PackedTexture& picture) {
      // The same id names the shop's model and the picture, so a new mech needs a ShopGuns entry
      // to get its portrait.
      Portray(picture, *Resources::Load<SceneObject>("ShopGuns/" + model.id),
              {.width = 192, .height = 192, .turn = {8, 200, 0}});
    });
}

TEMPLATE("TitanSpawner") {
  TitanSpawner& spawner = root.Add<TitanSpawner>();
  // Water is added to what stops the camera, so the spawner's checks take it into account too.
  spawner.layerMask = GameLayers::CameraMask | GameLayers::Of(GameLayers::Water);
  Particles& burst = AllAtOnce(AddRising(root, "landing", "Smoke"), 40);
  // The 40 particles come in one burst, and only when the spawner starts them, not when the
  // template is created.
  burst.playsByItself = false;
  burst.radius = 2;
  burst.spread = 88;
  burst.speed = {5, 13};
  burst.size = {1, 2.4f};
  burst.sizeAtEnd = 2;
  burst.lifetime = {0.7f, 1.6f};
  // Ends at zero alpha, so the dust thins out instead of vanishing at the end of its lifetime.
  burst.colorOverLife = {Palette::Sand.WithAlpha(0.9f), Palette::Concrete.WithAlpha(0.5f),
                         Palette::Concrete.WithAlpha(0)};
  spawner.spawnTitanParticles = burst;
}
