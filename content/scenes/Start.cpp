// Builds the scenes that lead into the game and those shown while it loads. FirstLoading creates
// the services and the load bar, then its own screen with download bar, notices and windows.
// Backend services, maps and the last step are switched off and handed to FirstInitialization,
// together with the policy and update windows. Services sets up the same basis without any of
// these steps, and the two Loading scenes only show a screen with a controller. The pack is
// defined ahead of the includes so that the headers can see it.
#define CONTENT_PACK START_PACK
#include "backend/ZAVServer.h"
#include "backend/bundles/AssetBundleManifest.h"
#include "backend/config/JSONManager.h"
#include "backend/config/MapDataDownloader.h"
#include "backend/config/VersionValidator.h"
#include "backend/leaderboards/LeaderBoardServer.h"
#include "backend/loading/LoadBundleUi.h"
#include "backend/loading/SceneLoadBar.h"
#include "backend/loading/controllerLoadingGame.h"
#include "backend/loading/controllerLoadingMenu.h"
#include "content/Builder.h"
#include "content/backend/LoadingScreen.h"
#include "content/net/Maps.h"
#include "content/served/Served.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"
#include "foundation/GameLayers.h"
#include "foundation/animations/ObjectRotate.h"
#include "foundation/start/FirstInitialization.h"
#include "foundation/start/FirstLoading.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "lobby/scene/PrivacyPolicyUI.h"
#include "net/connection/NetworkSession.h"
#include "net/connection/VoiceChat.h"
#include "social/friends/FindFriendsFromLocalLAN.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"

/// The first scene and those between the lobby and a match. They come with the program.
namespace {

// --- What is there for the whole run ---

/// On an object of its own: it outlives the scene, and a second one removes itself.
template <typename T>
T& AddService(const char* name) {
  // Returns the component, and callers reach the object through it to add more parts that share
  // its life.
  return SceneObject::Create(name).Add<T>();
}

/// In a corner, above everything.
void AddActivityIndicator() {
  SceneObject& root = AddInterface(SceneObject::Create("activity indicator"), GameLayers::Loading, std::nullopt);
  // Lifts the panel above others that share its layer.
  root.Find<Panel>()->depth = 100;
  root.Add<ActivityIndicator>().texture =
      AddIcon(AtScreen(root, Side::High, Side::Low, {48, 48}, 24), "refresh", Palette::Yellow);
}

/// Gives those that talk to the backend.
std::vector<Ref<SceneObject>> AddServices() {
  // Settings and volume sit on one object, so they last exactly as long as each other.
  SceneObject& options = AddService<CustomiseSettings>("options").object;
  settings& common = options.Add<settings>();
  common.soundChangeMoney = Resources::Load<AudioClip>("Sounds/Interface/Money");
  common.soundLackOfMoney = Resources::Load<AudioClip>("Sounds/Interface/Refuse");
  VolumeController& volume = options.Add<VolumeController>();
  volume.soundMixer = Resources::Load<Mixer>("Mixers/Sound");
  volume.musicMixer = Resources::Load<Mixer>("Mixers/Music");
  volume.soundGroup = Resources::Load<MixerGroup>("Mixers/Sound/Interface");
  AddService<NetworkSession>("session").object.Add<LeaderBoardServer>();
  AddService<ZAVVoiceChat>("voice");
  AddService<MapDataDownloader>("available maps");
  AddActivityIndicator();
  SceneObject& friends = AddService<FriendsController>("friends").object;
  friends.Add<FindFriendsFromLocalLAN>();
  // Only these four can be held back by the caller. Options, session, voice, available maps and
  // the activity indicator are not in the list and stay switched on from the start.
  return {AddService<ZAVServer>("backend").object, AddService<JSONManager>("remote files").object, friends,
          AddService<ConnectPartyController>("party").object};
}

void AddLoadBar() {
  SceneObject& screen = SceneObject::Create("loading screen");
  SceneObject& root = AddInterface(screen, GameLayers::Loading, Palette::Ink);
  // The line starts empty because the bar uses it for its hints.
  const LoadingScreen loading = AddLoadingScreen(root, "");
  AddVeil(root).color.a = 0.01f;  // nothing behind it is touched
  SceneLoadBar& bar = screen.Add<SceneLoadBar>();
  bar.listLoadScreens = loading.pictures;
  bar.loadingTexture = loading.bar;
  bar.hintLable = loading.line;
  bar.hintContainer = loading.line.object;
}

// --- The windows of the first scene ---

/// Shown while the servers do not answer.
SceneObject& AddErrorNotice(SceneObject& root) {
  Area room = AtScreen(root, Side::Middle, Side::Low, {860, 84}, 150);
  // The object that holds frame, icon and text, so that whoever gets it can show or hide the whole
  // notice at once.
  SceneObject& notice = *room.parent;
  AddFrame(room, "panel", Palette::Red);
  room = room.Inset(18, 8);
  AddIcon(room.CutLeft(52), "warning");
  AddLabel(room, Term("Start/NoDownload"), TextLook::Body, Alignment::Left);
  return notice;
}

/// Says so only while the player has not accepted yet.
SceneObject& AddPrivacyPolicy(SceneObject& root) {
  SceneObject& policy = SceneObject::Create("privacy policy", &root);
  SceneObject& content = SceneObject::Create("window", &policy);
  // Sits on the outer object and refers to the window inside it, so the window can be switched
  // without switching off the code that governs it.
  PrivacyPolicyUI& ui = policy.Add<PrivacyPolicyUI>();
  ui.content = content;
  Window window = AddWindow(content, Term("Start/PolicyTitle"), {720, 400});
  // Without a close button, accepting is the only way on that this window offers.
  window.close.object.SetActive(false);
  Button& accept = AddButton(window.content.CutBottom(64).Middle({280, 64}), Term("Start/Accept"), ButtonLook::Main);
  Bind(accept, ui, "Accept");
  auto& block = window.content.Add("text").Add<PrivacyPolicyLableUI>();
  block.widget = block.object.Add<Widget>();
  // Made after the button has been cut off the bottom, so the text gets just the space that
  // remains.
  block.label = AddLabel(Area(block.object, window.content.Size()), Term("Start/Policy"));
  ui._listLabel = {block};
  // Switched off last, when everything in it is built and linked; whoever holds the returned
  // object has to switch it on.
  policy.SetActive(false);
  return policy;
}

SceneObject& AddUpdateWindow(SceneObject& root) {
  SceneObject& object = SceneObject::Create("new version", &root);
  Window window = AddWindow(object, Term("Start/NewVersion"), {640, 320});
  // As with the policy, the window offers no way to close it, only the button to the store.
  window.close.object.SetActive(false);
  VersionValidatorUI& ui = object.Add<VersionValidatorUI>();
  Button& update = AddButton(window.content.CutBottom(64).Middle({280, 64}), Term("Start/Update"), ButtonLook::Main);
  Bind(update, ui, "GoToAppStore");
  ui.storeAddress = storeAddress;
  ui.storeButton = update.object;
  // Empty here, since the text is left to the component that holds the label.
  ui.updateTextlabel = AddLabel(window.content, "");
  return object;
}

// Gives back the icon, so that the caller can hand its object to whatever has to stop or hide the
// wheel.
Sprite& AddWheel(const Area& area) {
  Sprite& wheel = AddIcon(area, "refresh", Palette::Yellow);
  ObjectRotate& rotation = wheel.object.Add<ObjectRotate>();
  rotation.time = 1.4f;
  rotation.direction = {0, 0, -1};
  return wheel;
}

}  // namespace

ASSET(AssetBundleManifest, AssetBundleManifest::OWN) { asset.form = Class::FormOfAll(); }

SCENE("FirstLoading") {
  // It wakes before the options: once they have written their defaults, it takes the player for an old hand.
  FirstInitialization& first = SceneObject::Create("start").Add<FirstInitialization>();
  // The list is kept, as the maps and the last step still have to join it before everything in it
  // is switched off.
  std::vector<Ref<SceneObject>> afterConsent = AddServices();
  AddLoadBar();

  SceneObject& root = AddInterface(Palette::Ink);
  const LoadingScreen screen = AddLoadingScreen(root, Term("Start/Starting"));
  AddGameTitle(root);
  Sprite& wheel = AddWheel(Area(screen.bottom, Rect{-416, 1, 36, 36}));

  LoadBundleUi& download = root.Add<LoadBundleUi>();
  download.loadingBar = screen.bar;
  // Holds the label in an object of its own, so that it can be shown or hidden apart from the bar,
  // which other steps use too.
  download.holder = SceneObject::Create("download", &screen.bottom);
  download.lableCurrentBundle =
      AddLabel(Area(*download.holder, Rect{190, 1, 226, 36}), "", TextLook::Body, Alignment::Right);
  download.errorHolder = AddErrorNotice(root);

  // On an object of its own, because it has to wait with the services while the screen is already
  // showing.
  SceneObject& last = SceneObject::Create("last step");
  FirstLoading& leave = last.Add<FirstLoading>();
  leave.sprite = screen.bar;
  leave.sprite2 = screen.line;
  // Lies exactly over the wheel and starts fully transparent, so that it can take the wheel's
  // place without moving anything.
  leave.noInternetSprite = AddIcon(Area(screen.bottom, Rect{-416, 1, 36, 36}), "warning", Palette::White.WithAlpha(0));
  leave.loading = wheel.object;

  afterConsent.insert(afterConsent.end(), {AddMaps(), last});
  // These objects stay off until something switches them on again. `first` gets the same list
  // below for that, so an object added here but left out of the list would never be started by it.
  for (const Ref<SceneObject>& waiting : afterConsent) waiting->SetActive(false);

  first.privacyPolicy = AddPrivacyPolicy(root);
  first.updateVersionWindow = AddUpdateWindow(root);
  first.allObjectsInFirstLoading = afterConsent;
}

/// For a game that goes straight into a match.
SCENE("Services") {
  // The returned list is ignored: nothing waits for consent here, so the services stay switched
  // on.
  AddServices();
  AddMaps();
  AddLoadBar();
}

// The bar is handed to the controller, which can move it as loading goes on.
SCENE("LoadingGame") {
  const LoadingScreen screen = AddLoadingScreen(AddInterface(Palette::Ink), Term("Start/Loading"));
  controllerLoadingGame& controller = SceneObject::Create("controller").Add<controllerLoadingGame>();
  controller.loadingTexture = screen.bar;
  controller.listLoadScreens = screen.pictures;
}

SCENE("LoadingMenu") {
  const LoadingScreen screen = AddLoadingScreen(AddInterface(Palette::Ink), Term("Start/ToLobby"));
  // Full from the start, because this controller is given only the pictures and has no bar to
  // move.
  screen.bar.fillAmount = 1;
  SceneObject::Create("controller").Add<controllerLoadingMenu>().listLoadScreens = screen.pictures;
}
