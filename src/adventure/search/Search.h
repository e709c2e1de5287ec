#pragma once

#include "adventure/scene/NodeRoles.h"
#include "adventure/search/PartSearch.h"
#include "adventure/search/SearchAchievements.h"
#include "adventure/search/SearchList.h"
#include "adventure/search/ShapeSearch.h"
#include "game/profile/ProfileLock.h"

#include <bitset>
#include <list>

// Runs the hidden-object search of a scene: starts the search, handles each found object from the click until
// it is counted, and ends the search. The members below hold the objects to find.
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

    // Restores the words and shapes that were chosen on an earlier visit. Call it after the scene has added
    // all its nodes.
    void Restore();
    // Chooses words and shapes for a new search, until there are `wordCount` words and `shapeCount` shapes.
    // Never chooses the words in `excluded`, and clears that list.
    void Select(int wordCount, int shapeCount, std::vector<std::string>& excluded);
    // Makes the search easier: hides up to `count` random objects that the search doesn't ask for.
    void HideClutter(int count);
    // Hides all objects with the same word as `object`, unless that word is on the list.
    void HideWord(const std::string& object);

    // --- Starting ---

    // StartList and StartShapes return the number of objects left. If none are left, the search ends in the
    // next update.
    int StartList(const std::string& labelPattern);
    int StartShapes();
    void StartParts();
    bool IsRunning() const { return m_running.any(); }
    bool IsRunning(SearchMode mode) const { return m_running[mode]; }

    // --- A find, in the order of the calls ---

    // False if the node isn't searched for in this mode, has been found, or is locked. Objects of words and
    // shapes must also be in view, unless `forced` is set.
    bool CanTake(const Model& node, SearchMode mode, bool forced) const;
    // Takes the node and starts its flight, which doesn't block the player. From now on, an object of a word
    // or shape is saved as found. A piece is only saved as found when it arrives.
    bool Take(Model* node, SearchMode mode, bool byPlayer, bool forced);
    // `target` is a point in the coordinates of the node's parent.
    void Fly(Model* node, math::vector2 target, NodeCallback arrived);
    // One of the next two functions is called when the object arrives. PlayEraser is for the last object of a
    // word, and wipes the word off the list. PlayFade is for all other objects.
    void PlayFade(Model* node);
    void PlayEraser(Model* node);
    void Count(Model* node);
    // True if there are found objects that haven't been counted yet.
    bool HasFlights() const { return !m_finds.empty(); }
    // Handles found objects whose flight was cut short. Ends the search when everything has been found.
    void Update();

    // --- The end ---

    void Complete();
    // Called when the scene closes, perhaps in the middle of its search. If `restoreInventory` is set,
    // replaces the search's bar with the inventory, which the scene below a close-up needs.
    void Leave(bool restoreInventory);
    // Called when the scene has ended.
    void ReleaseLock() { m_completionLock.Release(); }
    void Save() const;

    // --- For developers ---

    struct InPlay {
        ref<Model> node;
        SearchMode mode;
    };
    // Returns all objects that can be found now, in view or not.
    std::vector<InPlay> GetInPlay() const;
    // Finds all objects in play or, if `all` is false, only one. If none is in play, unlocks all locked words
    // or, if `all` is false, only one.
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
    // left the scene. If they quit in between, the search ends again on their return. Released early if the
    // player stays in the scene.
    ProfileLock m_completionLock;
};
