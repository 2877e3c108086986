#include "foundation/GameLayers.h"

using namespace GameLayers;

static const LayerTable table(
    {
        {Default, "Default"},
        {IgnoreRay, "IgnoreRay"},
        {VehicleSoft, "VehicleSoft"},
        {Interface, "Interface"},
        {Level, "Level"},
        {Walls, "Walls"},
        {Water, "Water"},
        {OtherPlayer, "PlayerLayer"},
        {Car, "Car"},
        {SeaBed, "dno"},
        {CollidePoint, "collidePoint"},
        {Boat, "boat"},
        {DontUseAim, "dontUseAim"},
        {Sky, "skysystem"},
        {Ragdoll, "Ragdoll"},
        {OwnPlayer, "OwnPlayer"},
        {Tools, "Tools"},
        {CarHit, "CarHit"},
        {Walker, "Walker"},
        {LobbyWeapon, "LobbyWeapon"},
        {ShopCar, "ShopCar"},
        {Streetlight, "Streetlight"},
        {Overlay, "Overlay"},
        {FirstPerson, "FPSWeapon"},
        {Loading, "Loading"},
    },
    Of(IgnoreRay, DontUseAim, Interface, Overlay, Tools, Walker),
    {
        // Characters swim on the sheet of the water; vehicles fall through it, and boats drive on one of their own.
        {Water, Of(Car, Boat)},
        {Boat, Of(OtherPlayer, OwnPlayer, Car)},
        // The limbs of dolls pass through each other.
        {Ragdoll, Of(Ragdoll)},
        // It moves with every step of everybody, so that it is searched for nothing else.
        {CarHit, ~Of(Car, Boat, DontUseAim)},
        {Walker, Layers::All},
        // Widgets stand in the middle of the world, and nobody shall stumble over them.
        {Interface, Layers::All},
        {Overlay, Layers::All},
        {Tools, Layers::All},
        {Loading, Layers::All},
    });
