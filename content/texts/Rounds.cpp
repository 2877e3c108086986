#include "content/texts/Texts.h"

TEXTS("Match") {
  text("PlayersToStart", "{0} more needed to start", "Нужно {0} человек до старта");
  text("RetakeFlag", "retake the flag", "отбей флаг");
  text("HoldFlag", "hold the flag", "удержи флаг");
}
