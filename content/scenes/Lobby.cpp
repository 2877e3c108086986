#include "backend/bundles/AssetBundleTagInfoUi.h"
#include "content/Builder.h"
#include "content/figures/human/Looks.h"
#include "content/ui/Ui.h"
#include "content/world/Props.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Content.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/ButtonPlayOffline.h"

namespace {

// --- The beach that the player's character stands on ---

void BuildBeach(SceneObject& beach) {
  AddStatic(beach, {{0, -0.5f, 6}, {26, 1, 20}, Palette::Sand});
  AddStatic(beach, {{-2, -0.42f, 11}, {19, 1, 10}, Palette::Grass});
  AddStatic(beach, {{0, -1.2f, 60}, {400, 1, 300}, Palette::Water}).castsShadow = false;
  for (int i = 0; i < 7; ++i) AddStatic(beach, {{0, 0.02f, -2.2f + i * 0.62f}, {3.4f, 0.08f, 0.56f}, Palette::Wood});

  AddHouse(beach, {-6.5f, 0.05f, 12.5f}, {{6, 3.2f, 5}, Palette::Plaster, Palette::Red}, 20);
  AddHouse(beach, {5.8f, 0.05f, 14.5f}, {{5.5f, 3, 4.6f}, Palette::Cyan, Palette::DarkWood}, -25);
  AddPalm(beach, {-4.6f, 0, 4.5f}, 4.4f, 250);
  AddPalm(beach, {8.8f, 0, 8.5f}, 5, 30);
  AddTree(beach, {0.6f, 0.05f, 15}, 1.3f);
  AddBush(beach, {-2.8f, 0.05f, 9.5f}, 1.2f);
  AddFlowers(beach, {1.9f, 0.05f, 8.4f}, Palette::Pink);
  AddCrate(beach, {-2.3f, 0, 1.6f}, 1, 14);
  AddCrate(beach, {-2.5f, 1, 1.7f}, 0.7f, -20);
  AddBarrel(beach, {-3.5f, 0, 2.2f}, Palette::Orange);
  AddRock(beach, {6.5f, -0.1f, 7.5f}, 1, 40);
  AddBush(beach, {3.1f, 0.05f, 9.2f});

  for (const Vector3 islet : {Vector3{-70, -1, 110}, Vector3{55, -1, 140}}) {
    AddStatic(beach, {islet + Vector3{0, 4, 0}, {34, 10, 20}, Palette::Leaf});
    AddStatic(beach, {islet + Vector3{5, 11, 0}, {18, 8, 11}, Palette::Pine});
  }
}

void AddCharacter() {
  SceneObject& figure = Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.name = "character"});
  figure.SetPose({-0.1f, 0.06f, 0}, Quaternion::Euler(0, 196, 0));
  figure.Find<Animator>()->animations = Resources::Load<AnimationSet>("Figures/Human/Lobby");
  looks::Dress(figure, "Sporty");
  Copy(*Resources::Load<SceneObject>("weapon_prefabs/Weapon_Rifle01"), {.parent = figure.Descendant("Weapon").Get()});
}

void AddView() {
  Camera& camera = SceneObject::Create("view").Add<Camera>();
  camera.isMain = true;
  camera.layers = ~GameLayers::Of(GameLayers::Interface, GameLayers::Loading);
  camera.fieldOfView = 35;
  camera.object.SetPosition({0.9f, 1.5f, -5});
  camera.object.LookAt({0.72f, 1.2f, 0});
  camera.object.Add<AudioListener>();
  SceneObject::Create("sun").Add<Light>().object.SetEulerAngles({42, 28, 0});
  SceneObject::Create("surroundings").Add<Surroundings>();
}

void AddMusic() {
  AudioSource& music = SceneObject::Create("music").Add<AudioSource>();
  music.clip = Resources::Load<AudioClip>("background_music/Lobby");
  music.output = Resources::Load<MixerGroup>("Mixers/Music/Lobby");
  music.isLooping = music.playsOnEnable = true;
  music.isPlaced = false;
}

// --- What is written over it ---

void AddMissingContentWindow(SceneObject& root) {
  SceneObject& panel = SceneObject::Create("missing content", &root);
  Window window = AddWindow(panel, Term("Start/Loading"), {620, 260});
  AssetBundleTagInfoUi& ui = root.Add<AssetBundleTagInfoUi>();
  ui._panelWarningBundles = panel;
  ui._uiLabelDescription = AddLabel(window.content, "");
  window.close.onClick.authored = {{ui, "ClosePanelWarningBundles"}};
}

void AddMenu() {
  SceneObject& root = AddInterface();
  controllerMenu& menu = root.Add<controllerMenu>();
  menu.parentLobbyUI = root;

  Label& title =
      AddLabel(AtScreen(root, Side::Low, Side::High, {620, 84}, 30), "TESSERGRAD", TextLook::Title, Alignment::Left);
  title.fontSize = 64;
  title.effect = TextEffect::Outline;
  title.effectColor = Palette::Ink;

  Area corner = AtScreen(root, Side::High, Side::Low, {380, 150}, 40);
  Button& play = AddButton(corner.CutBottom(96), Term("Start/Play"), ButtonLook::Main, "play");
  play.object.Add<ButtonPlayOffline>().scene = "pvp1_island";
  Label& where = AddLabel(corner, Term("Start/Training"));
  where.effect = TextEffect::Shadow;
  AddMissingContentWindow(root);
}

}  // namespace

SCENE("Lobby") {
  AddView();
  BuildBeach(SceneObject::Create("beach"));
  AddCharacter();
  AddMusic();
  AddMenu();
}
