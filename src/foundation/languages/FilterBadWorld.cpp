/*
 * Replaces each listed word in a text with three stars. FilterString goes through the list once,
 * in its order, and searches the whole text for each word, so the order of the list decides the
 * result.
 */
#include "foundation/languages/FilterBadWorld.h"

namespace {

// Keep the order by length when adding: "porno" stands before "porn", else "porno" would end as
// "***o". An entry must not be empty, since it would be found at every position and FilterString
// would insert masks without end.
constexpr std::string_view words[] = {
    "motherfucking", "hijo de puta", "masturbation", "motherfucker", "clusterfuck", "cunnilingus", "jerking off",
    "cocksucker",    "gilipollas",   "masturbate",   "pissed off",   "puta madre",  "dickheads",   "douchebag",
    "horseshit",     "arsehole",     "assclown",     "assholes",     "bastards",    "bitching",    "blow job",
    "bollocks",      "bullshit",     "buttfuck",     "butthole",     "buttplug",    "cocksuck",    "dickhead",
    "dumb-ass",      "fellatio",     "fuckface",     "fuckhead",     "fucktard",    "god damn",    "hand job",
    "jack off",      "jack-off",     "jerk off",     "knobhead",     "piss off",    "retarded",    "shitface",
    "shithead",      "testicle",     "vibrator",     "asshole",      "bastard",     "batshit",     "bitches",
    "blowjob",       "boobies",      "cumming",      "cumshot",      "dipshit",     "dumbass",     "faggots",
    "fucking",       "fuckwit",      "goddamn",      "handjob",      "hard on",     "jackass",     "maricon",
    "nutsack",       "pendejo",      "pissing",      "pussies",      "schlong",     "scrotum",     "titties",
    "wanking",       "asshat",       "bitchy",       "bugger",       "cabron",      "chinga",      "culero",
    "dammit",        "damnit",       "faggot",       "fucked",       "fucker",      "hardon",      "mierda",
    "nigger",        "orgasm",       "pissed",       "rapist",       "retard",      "rimjob",      "shitty",
    "slutty",        "smegma",       "tranny",       "vagina",       "wanker",      "whores",      "bitch",
    "boobs",         "cunts",        "dildo",        "horny",        "joder",       "nigga",       "penis",
    "porno",         "prick",        "pubes",        "pussy",        "putas",       "queef",       "shits",
    "skank",         "sluts",        "spunk",        "whore",        "cunt",        "fuck",        "jizz",
    "milf",          "piss",         "porn",         "puto",         "shit",        "slut",        "tits",
    "turd",          "twat",         "wank",         "wtf"};

}  // namespace

std::span<const std::string_view> FilterBadWorld::badWords() { return words; }

// For "porno wtf" the first hit at 0 gives "*** wtf" and the search goes on at 3, behind the mask;
// a later word then gives "*** ***". "swanky" becomes "s***y". No word is shorter than the mask,
// so the result never outgrows the text.
std::string FilterBadWorld::FilterString(std::string_view text) {
  constexpr std::string_view mask = "***";
  std::string filtered(text);
  for (const std::string_view word : words)
    for (std::size_t at = 0; (at = filtered.find(word, at)) != std::string::npos; at += mask.size())
      filtered.replace(at, word.size(), mask);
  return filtered;
}
