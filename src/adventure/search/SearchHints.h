#pragma once

class Model;
class Search;
class advAdventure;

// The hint during a search.

// Chooses an object that is still to be found and shows it, or the close-up in which it lies. False when
// there is none, also when only the way out of a close-up was shown.
bool ShowSearchHint(advAdventure& scene, const Search& search);

// Shows the node or, while its entry is locked, what opens the lock. It counts as a hint used.
bool ShowObjectHint(advAdventure& scene, Search& search, Model* node, int entry);
