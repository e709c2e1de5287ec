#pragma once

class Model;
class Search;
class advAdventure;

// Functions that show hints during a search.

// Highlights a random object that is still to be found, or the zone that opens its close-up. False if no
// object is left, or if the hint only shows the way out of a close-up. Pieces (see PartSearch) get no hints.
bool ShowSearchHint(advAdventure& scene, const Search& search);

// Highlights the node. If its word is locked and has hint targets, highlights these targets instead. In both
// cases, the search no longer counts as solved without hints. `entry` is the index of the node's word on the
// list, or -1 if the node has none.
bool ShowObjectHint(advAdventure& scene, Search& search, Model* node, int entry);
