#pragma once

class Model;
class Search;
class advAdventure;

// The hints during a search.

// Shows a random object that is still to be found, or the close-up that contains it. Returns false if no
// object is left, or if the hint only shows the way out of a close-up.
bool ShowSearchHint(advAdventure& scene, const Search& search);

// Shows the node. If its entry is locked and has hint targets, shows these targets instead. The search then
// counts as solved with a hint. `entry` is an index in the list, or -1 for a node without an entry.
bool ShowObjectHint(advAdventure& scene, Search& search, Model* node, int entry);
