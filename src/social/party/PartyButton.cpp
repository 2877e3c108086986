#include "social/party/PartyButton.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"

DESCRIBE(PartyButton, SelectableButton) { FIELD(lable).Required(); }

void PartyButton::Init(int partyNumber) { number = partyNumber; }
