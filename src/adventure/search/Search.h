#pragma once

#include "adventure/scene/NodeRoles.h"
#include "adventure/search/PartSearch.h"
#include "adventure/search/SearchAchievements.h"
#include "adventure/search/SearchList.h"
#include "adventure/search/ShapeSearch.h"
#include "game/profile/ProfileLock.h"

#include <bitset>
#include <list>

// Runs the hidden-object search of a scene: starts the search, handles each found object, and ends the
// search. The player looks for objects by their words (`list`) or by their shapes (`shapes`), or for the
// pieces of a thing (`parts`).
class Search
{
public:
    explicit Search(advAdventure& scene);

    SceneObjects objects;
    SearchLabels labels;
    SearchList list;
    ShapeSearch shapes;
    PartSearch parts;
    SearchAchievements achievements;

    // --- Choosing ---

    // Restores the words and shapes that were chosen on an earlier visit. Call this after the scene has added
    // all its nodes.
    void Restore();
    // Adds random words and shapes to a new search, up to `wordCount` words and `shapeCount` shapes in all.
    // Skips the words in `excluded`, and clears this list. The cheat CHEAT_LIST_ALL adds all words instead.
    void Select(int wordCount, int shapeCount, std::vector<std::string>& excluded);
    // Makes the search easier: hides up to `count` random objects that the search doesn't ask for.
    void HideClutter(int count);
    // Hides all objects with the same word as `object`, unless that word is on the list.
    void HideWord(const std::string& object);

    // --- Starting ---

    // StartList and StartShapes return the number of objects that are left to find. If there are none, the
    // search ends by itself.
    int StartList(const std::string& labelPattern);
    int StartShapes();
    void StartParts();
    bool IsRunning() const { return m_running.any(); }
    bool IsRunning(SearchMode mode) const { return m_running[mode]; }

    // --- Handling a found object, in the order of the calls ---

    // True if the node belongs to the search of kind `mode`, and is neither found nor locked. The node must
    // also be in view, unless `forced` is true or the node is a piece of a group (see PartSearch).
    bool CanTake(const Model& node, SearchMode mode, bool forced) const;
    // Takes the node and starts its flight. The player can go on searching during the flight. An object that
    // is searched for by its word or shape is saved as found at once. A piece of a group isn't saved as found
    // before it has arrived.
    bool Take(Model* node, SearchMode mode, bool byPlayer, bool forced);
    // Moves the node to `target` with a trail of particles, then calls `arrived`. `target` is in the
    // coordinates of the node's parent.
    void Fly(Model* node, math::vector2 target, NodeCallback arrived);
    // PlayFade and PlayEraser play the effect for a found object that has arrived. PlayEraser is for the last
    // object of a word, and also wipes the word off the list. PlayFade is for all other objects. Count then
    // updates the list and the counters.
    void PlayFade(Model* node);
    void PlayEraser(Model* node);
    void Count(Model* node);
    // True while a found object is flying, or while its word is being wiped off the list.
    bool HasFlights() const { return !m_finds.empty(); }
    // Handles found objects whose flight was cut short. Ends the search when everything has been found.
    void Update();

    // --- The end ---

    void Complete();
    // Called when the scene closes, perhaps in the middle of its search. Hides the labels. `restoreInventory`
    // is for a search in a close-up: it replaces the search's bar with the inventory, which the scene below
    // needs.
    void Leave(bool restoreInventory);
    // Lets the profile be saved again (see m_completionLock). Called when the scene has ended.
    void ReleaseLock() { m_completionLock.Release(); }
    void Save() const;

    // --- For developers ---

    struct InPlay {
        ref<Model> node;
        SearchMode mode;
    };
    // Returns all objects that can be found now, in view or not.
    std::vector<InPlay> GetInPlay() const;
    // Finds all objects that can be found now or, if `all` is false, only one. If there are none, unlocks all
    // locked words or, if `all` is false, only one.
    void FindAll(bool all);
    void DrawFrames() const;

private:
    struct Find {
        ref<Model> node;
        // Called when the node arrives. Null from then on.
        void (advAdventure::*effect)(Model*) = nullptr;
    };

    void Begin(SearchMode mode);
    void SwitchBar(const char* from, const char* to);
    void Arrive(const TransformNode* node);
    void LetParticlesFinish(const Model& node) const;
    int CountLeft() const;
    int RefreshCounters() const;
    void End();
    std::list<Find>::iterator FindFlight(const TransformNode* node);

    advAdventure& m_scene;
    std::bitset<3> m_running;
    std::list<Find> m_finds;
    // Keeps the profile from being saved between the end of the search and the moment when the player has
    // left the scene. If they quit in between, the saved game still contains the search as it was before its
    // end. Released early if the player stays in the scene.
    ProfileLock m_completionLock;
};
