/*
 * Builds three offers of the lobby: the VIP window and its opener, the starter pack window and its
 * notice, and the subscription card with a drone beside it. The builders create widgets, bind
 * buttons to component methods by name, and leave prices and timers blank for the components to
 * fill. The drone's movements are assets found by name: "Drone/Movements" leads to
 * "Drone/Machine", whose states lead to the clips.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/MachineBuilder.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/market/Words.h"
#include "content/progression/RewardTiles.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "store/starterpacks/StarterPackUI.h"
#include "store/subscriptions/FlyingDrone.h"
#include "store/subscriptions/SubscriptionButton.h"
#include "store/vip/AccountVipUI.h"

/// The VIP account, a starter pack while one is on sale, and the drone of a subscription.
namespace {

// Shared by the VIP window and the starter pack window, which therefore lie at the same depth.
constexpr int windowDepth = 110;

// --- VIP account ---

AccountVipButtonBuy& AddVipTile(const Area& cell) {
  // Stays off, because this tile is the example in the grid's template cell and not an offer
  // itself.
  Sprite& back = AddFrame(cell.Inset(6), "card", Palette::Card);
  AccountVipButtonBuy& tile = Off(back).object.Add<AccountVipButtonBuy>();
  Area room = Inside(back).Inset(12);
  Button& buy = AddButton(room.CutBottom(52), " ", ButtonLook::Main);
  buy.object.name = "buy VIP";
  tile.priceLabel = LabelOn(Bind(buy, tile, "OnClick"));
  AddLabel(room.CutBottom(26, 2), Term("Vip/Days"), TextLook::Small);
  tile.dayLabel = AddHudLabel(room, "", 44, Palette::Yellow);
  return tile;
}

AccountVipWindow& AddVipWindow(const LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("VIP window", windowDepth);
  AccountVipWindow& vip = screen.Add<AccountVipWindow>();
  Window window = AddLobbyWindow(screen, Term("Vip/Title"), {680, 420});
  Bind(window.close, vip, "HidePanelAccountVip");
  vip.descriptionLabel = AddLabel(window.content.CutTop(54), "");
  AddLabel(window.content.CutBottom(34), Term("Vip/Fair"), TextLook::Small).color = Palette::QuietText;
  // Takes the height that the description and the line about fairness have left, so it must come
  // after both cuts. The 3 equals the number of stretches in Offers::Vip.
  vip.grid = AddGrid(window.content, window.content.rect.height, 3);
  vip.buttonExample = AddVipTile(TemplateCell(*vip.grid)).object;
  return vip;
}

void AddVip(const LobbyScreen& lobby) {
  AccountVipUI& vip = lobby.menu.object.Add<AccountVipUI>();
  vip.accountVipWindow = AddVipWindow(lobby);
  Button& opener = Quiet(AddSignButton(lobby.BesidePurses(0), "crown", " ", Palette::Yellow));
  opener.object.name = "VIP";
  LabelOn(opener).object.Add<AccountVipShowTime>();
  vip.opener = Bind(opener, vip, "ShowAccountVipWindow");
}

// --- Starter packs ---

StarterPackMainInfoUI& AddPackWindow(const LobbyScreen& lobby) {
  StarterPackMainInfoUI& pack = lobby.menu.object.Add<StarterPackMainInfoUI>();
  SceneObject& screen = lobby.AddScreen("starter pack window", windowDepth);
  pack.mainInfoWindow = screen;
  Window window = AddLobbyWindow(screen, "", {620, 460});
  Bind(window.close, pack, "HideInterface");
  pack.title = window.title;
  Area room = window.content;
  pack.description = AddLabel(room.CutTop(36), "");
  AddLabel(room.CutBottom(24), Term("StarterPacks/Once"), TextLook::Small).color = Palette::QuietText;

  Area foot = room.CutBottom(64);
  Button& buy = Bind(AddButton(foot.Middle({240, 64}), " ", ButtonLook::Main), pack, "Buy");
  buy.object.name = "buy pack";
  pack.price = LabelOn(buy);
  pack.price->fontSize = 30;
  // The button takes the middle 240, and half the rest lies to its left: in a foot 580 wide, (580
  // - 240) / 2 = 170. The old price gets 100 of that.
  const Area before = foot.CutLeft((foot.rect.width - 240) / 2).Middle({100, 36});
  pack.priceWithoutSale = AddLabel(before, "");
  pack.priceWithoutSale->color = Palette::QuietText;
  AddFrame(before.Middle({90, 3}), "plain", Palette::Red);

  // Twice as wide as high, which is room for two squares; both packs in Offers::StarterPacks list
  // two rewards.
  pack.rewards = AddRewardPanel(room.Middle({2 * room.rect.height, room.rect.height}));
  // Cut from a copy of the room, so the chip lies over the corner of the rewards and the room
  // keeps its size.
  pack.benefit = AddChip(Area(room).CutRight(80).CutTop(44), "", Palette::Red);
  pack.benefit->fontSize = 28;
  return pack;
}

void AddStarterPack(const LobbyScreen& lobby) {
  StarterPackMiniInfoUI& notice = lobby.menu.object.Add<StarterPackMiniInfoUI>();
  notice.mainInfo = AddPackWindow(lobby);
  Button& opener = AddButton(lobby.OfferPlace(72), "", ButtonLook::Good, "bag");
  opener.object.name = "starter pack";
  // The button's own label stays empty; its area is halved for the title above and the timer
  // below.
  const std::vector<Area> lines = Inside(LabelOn(opener)).Rows(2, 0);
  AddLabel(lines[0], Term("StarterPacks/Title"), TextLook::Body, Alignment::Left);
  notice.timer = AddLabel(lines[1], "", TextLook::Body, Alignment::Left);
  notice.miniInfo = Off(Bind(opener, notice, "InitMainInfo")).object;
}

// --- Subscription ---

FlyingDrone& AddDrone(const Area& place) {
  // The landing place holds the position, and the drone below it is what the clips move, so a
  // shift of zero means landed.
  SceneObject& object = Off(SceneObject::Create("drone", &place.Add("landing place")));
  FlyingDrone& drone = object.Add<FlyingDrone>();
  Area room(object, place.Size());
  // The gap of -8 lets the case reach 8 into the drone's strip, so the two overlap.
  AddIcon(room.CutTop(room.rect.height * 0.6f, -8), "drone", Palette::Ink);
  drone.rewardCase = Off(AddIcon(room, "case", Palette::Yellow)).object;
  drone.droneAnimator = object.Add<Animator>();
  drone.droneAnimator->animations = Resources::Load<AnimationSet>("Drone/Movements");
  return drone;
}

void AddSubscription(const Area& place) {
  SubscriptionButton& subscription = AddSwitchable(place, "subscription").parent->Add<SubscriptionButton>();
  Area room(subscription.object, place.Size());
  // Of the 328 across, the drone takes 84 first and the card gets the other 244.
  subscription.flyingDrone = AddDrone(room.CutLeft(84));
  subscription.holder = AddGroup(room, "subscription card").object;
  room = AddCard(Area(*subscription.holder, room.Size()), Palette::Ink.WithAlpha(0.92f));
  subscription.infoText = AddLabel(room.CutBottom(22, 4), "", TextLook::Small);
  // The timer, the waiting note and the button share this one space. The last two start switched
  // off so that they do not cover the timer.
  subscription.timer = AddLabel(room, "", TextLook::Heading);
  subscription.noConnection = Off(AddLabel(room, Term("Bank/WaitsForClock"), TextLook::Small));
  Button& take = AddButton(room, Term("Bank/TakeGold"), ButtonLook::Good);
  subscription.takeReward = Off(Bind(take, subscription, "OnClick")).object;
}

}  // namespace

LOBBY_PIECE(16) {
  AddVip(lobby);
  AddStarterPack(lobby);
  AddSubscription(AtScreen(lobby.mainMenu, Side::High, Side::High, {328, 170}, 20).CutBottom(90));
}

// --- How the drone flies: the widget is its only bone ---

CONTENT_GROUP() {
  // One clip: the shifts the drone passes through, measured from its landing place, and the
  // methods called at given seconds.
  struct Flight {
    const char* name;
    float seconds;
    bool isLooping;
    std::vector<Vector3> shifts;
    std::vector<AnimationClip::Call> calls;
  };
  // Down ends at zero, Hover begins and ends there and Up starts from there, so the drone does not
  // jump between them or when Hover loops. Away holds it 420 above. The calls of Down must lie
  // within its 1.6 seconds, as 0.1 and 1.55 do. Each lambda copies its flight, since the list is
  // gone after the loop.
  for (const Flight& flight : {Flight{"Down",
                                      1.6f,
                                      false,
                                      {{60, 420, 0}, {30, 200, 0}, {10, 80, 0}, {0, 20, 0}, {}},
                                      {{0.1f, "DroneArrivesEvent"}, {1.55f, "DroneArrivedEvent"}}},
                               {"Hover", 2, true, {{}, {0, 4, 0}, {}, {0, -4, 0}, {}}, {}},
                               {"Up", 1.2f, false, {{}, {0, 20, 0}, {-10, 80, 0}, {-30, 200, 0}, {-60, 420, 0}}, {}},
                               {"Away", 1, true, {{0, 420, 0}, {0, 420, 0}}, {}}})
    content.AddAsset<AnimationClip>(Join("Drone/", flight.name), [flight](AnimationClip& clip) {
      clip.skeleton = Resources::Load<Skeleton>("Hud/Widget");
      clip.length = flight.seconds;
      clip.isLooping = flight.isLooping;
      clip.tracks = {{0, {}, flight.shifts}};
      clip.calls = flight.calls;
    });
}

ASSET(AnimationMachine, "Drone/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Hud/Widget");
  MachineBuilder machine(asset, "Drone/");
  machine.Triggers({"Up", "Down"});
  LayerBuilder layer = machine.Layer();
  // The second name is that of the clip, found below "Drone/": "Up" means "Drone/Up". A clip
  // renamed in the list of flights must be renamed here too.
  const int down = layer.State("Down", "Down"), hover = layer.State("Hover", "Hover"), up = layer.State("Up", "Up"),
            away = layer.State("Away", "Away");
  // Down passes into Hover, and Up into Away, without a trigger. Leaving Hover takes the trigger
  // "Up", and leaving Away takes "Down".
  layer.From({down}).To(hover).After(1);
  layer.From({hover}).To(up).On("Up");
  layer.From({up}).To(away).After(1);
  // Answers an "Up" that comes when the drone is away already: it stays where it is.
  layer.From({away}).Stay().On("Up");
  layer.From({away}).To(down).On("Down");
}

ASSET(AnimationSet, "Drone/Movements") { asset.machine = Resources::Load<AnimationMachine>("Drone/Machine"); }
