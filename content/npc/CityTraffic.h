#pragma once

/// Cars that the people of the city drive, in all streets but the outer ones. It comes after all other vehicles.
void AddCityTraffic();
