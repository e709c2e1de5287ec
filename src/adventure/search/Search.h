#pragma once

#include "adventure/scene/NodeRoles.h"
#include "adventure/search/PartSearch.h"
#include "adventure/search/SearchAchievements.h"
#include "adventure/search/SearchList.h"
#include "adventure/search/ShapeSearch.h"
#include "game/profile/ProfileLock.h"

#include <bitset>
#include <list>

// The part of a scene that runs its hidden-object search: starts it, takes each find from the click through
// its flight to the counters, and ends it. What is searched for stands in the members below.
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

    // What an earlier visit had chosen and left, once the scene has told all its nodes.
    void Restore();
    // For a new search, until there are so many words and shapes. The excluded words are forgotten
    // afterwards.
    void Select(int wordCount, int shapeCount, std::vector<std::string>& excluded);
    // Fewer objects that nobody asks for make the search easier.
    void HideClutter(int count);
    // All objects of this one's word, unless the list asks for it.
    void HideWord(const std::string& object);

    // --- Starting. The first two give the number of objects left; without any the search ends at once. ---

    int StartList(const std::string& labelPattern);
    int StartShapes();
    void StartParts();
    bool IsRunning() const { return m_running.any(); }
    bool IsRunning(SearchMode mode) const { return m_running[mode]; }

    // --- A find, in this order. It is the player's from the click on, and its flight holds nobody up. ---

    // False for what is locked or not in play, and for what lies out of view, unless it is forced.
    bool CanTake(const Model& node, SearchMode mode, bool forced) const;
    bool Take(Model* node, SearchMode mode, bool byPlayer, bool forced);
    // The target is a place in the node's parent.
    void Fly(Model* node, math::vector2 target, NodeCallback arrived);
    // Once the object has arrived: PlayEraser if it was the last one of a word, which is wiped off the list,
    // else PlayFade.
    void PlayFade(Model* node);
    void PlayEraser(Model* node);
    void Count(Model* node);
    // Some are not counted yet.
    bool HasFlights() const { return !m_finds.empty(); }
    // Ends the finds whose flights were cut short, and the search when all is found.
    void Update();

    // --- The end ---

    void Complete();
    // The scene closes, perhaps in the middle of its search. The scene under a close-up needs its bar back.
    void Leave(bool restoreInventory);
    // The scene has ended.
    void ReleaseLock() { m_untilTravel.Release(); }
    void Save() const;

    // --- For developers ---

    struct InPlay {
        ref<Model> node;
        SearchMode mode;
    };
    // All that a click would find now, in view or not.
    std::vector<InPlay> GetInPlay() const;
    // Takes all objects in play, or the first. Without any it unlocks the words, or the first.
    void FindAll(bool all);
    void DrawFrames() const;

private:
    struct Find {
        ref<Model> node;
        // Until the node has arrived.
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
    // What the end brings is saved with the way out: whoever quits before comes back to the end.
    ProfileLock m_untilTravel;
};
