/*
 * Picks a random object to hint at and hands it to the scene, or highlights an object that has
 * been picked already. Words come before shapes, and free words before locked ones. Once a word is
 * chosen, one of its objects is picked, and the hint goes to that object or, if it is out of view,
 * to the zone that leads to it. An open close-up limits the choice to what is in view there.
 */
#include "adventure/search/SearchHints.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/scene/advAdventure.h"
#include "ui/controls/PanelControl.h"

namespace {
bool ShowHintInCloseUp(advAdventure& scene, const Search& search)
{
    const SearchList& list = search.list;
    std::vector<Model*> candidates;
    for (const ref<Model>& node : search.objects.Get()) {
        const int entry = list.FindIndex(node.Get());
        // A listed object qualifies only if its word is on a slot, not if the word still waits. An
        // object without a word must have exactly the tag STATE_IN_PLAY, so one with the
        // additional bit STATE_LOCKED is left out.
        if (IsPending(node) && scene.IsInView(node.Get()) &&
            (entry >= 0 ? entry < list.GetShownCount() : node->GetTag() == STATE_IN_PLAY))
            candidates.push_back(node.Get());
    }
    if (candidates.empty()) {
        scene.ShowLeaveHint();
        return false;
    }
    Model* node = PickOne(candidates);
    return scene.ShowItemHint(node, list.FindIndex(node));
}

bool ShowListHint(advAdventure& scene, const Search& search)
{
    std::vector<int> free;
    std::vector<int> locked;
    for (int index = 0; index < search.list.GetShownCount(); ++index) {
        if (const advHOEntry& entry = search.list.GetEntry(index); entry.GetPending() > 0)
            (entry.locked ? locked : free).push_back(index);
    }
    if (free.empty() && locked.empty())
        return false;
    if (scene.GetOpenCloseUp())
        return ShowHintInCloseUp(scene, search);

    const int index = PickOne(free.empty() ? locked : free);
    const advHOEntry& entry = search.list.GetEntry(index);
    std::vector<ref<Model>> nodes = entry.nodes;
    // This works on a copy, so the entry keeps its objects. PickOne gets at least one node,
    // because only words with GetPending() > 0 were collected above.
    std::erase_if(nodes, [](const ref<Model>& node) { return !IsPending(node); });
    Model* node = PickOne(nodes).Get();

    // A locked word can get its hint here although its object is out of view, because
    // ShowObjectHint highlights the hint targets instead. Only the first target is tested.
    const bool opensHere =
        entry.locked && !entry.hintTargets.empty() && scene.IsInView(entry.hintTargets[0].Get());
    if (opensHere || scene.IsInView(node))
        return scene.ShowItemHint(node, index);
    Model* zone = scene.FindZoomZone(PanelControl::FindPane(node));
    return zone && scene.ShowItemHint(zone, -1);
}

bool ShowShapeHint(advAdventure& scene, const Search& search)
{
    std::vector<Model*> candidates;
    for (const advShapeItem& shape : search.shapes.GetInPlay()) {
        if (IsPending(shape.item))
            candidates.push_back(shape.item.Get());
    }
    return !candidates.empty() && scene.ShowItemHint(PickOne(candidates), -1);
}
} // namespace

bool ShowSearchHint(advAdventure& scene, const Search& search)
{
    // CountLeft includes objects in flight, so shapes get no hints before the last object of the
    // list is marked as gone.
    return search.list.CountLeft() > 0 ? ShowListHint(scene, search) : ShowShapeHint(scene, search);
}

bool ShowObjectHint(advAdventure& scene, Search& search, Model* node, int entry)
{
    if (!node)
        return false;
    search.achievements.NoteHint();
    const bool hasEntry = entry >= 0 && entry < std::ssize(search.list.GetEntries());

    std::vector<ref<Model>> targets;
    if (hasEntry && search.list.GetEntry(entry).locked)
        targets = search.list.GetEntry(entry).hintTargets;
    std::erase_if(targets, [](const ref<Model>& target) { return !target; });
    // If there are no targets, show the object itself: the hint uses up its charge, so it must show
    // something.
    if (targets.empty())
        targets.emplace_back(node);
    for (const ref<Model>& target : targets)
        scene.ShowHintParticle(target.Get());
    if (hasEntry)
        scene.GetPanning().ScrollToShow(node, {}, false);
    return true;
}
