/*
 * Keeps the words of a search in m_entries, where the order carries meaning: the first
 * GetShownCount() words are on slots, and the others wait behind them. Restore, Add, Fill and
 * AddAll choose the words, then Start gives them slots, and MoveUp swaps a waiting word into the
 * slot of a finished one. The state of each object is the tag of its node, which the counts, the
 * hints and Save all read. Many steps go through m_scene instead of calling this class's own
 * methods directly.
 */
#include "adventure/search/SearchList.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/scene/advAdventure.h"
#include "game/GameProperties.h"
#include "game/profile/Profile.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>
#include <map>

namespace {
// Returns the key under which the profile stores an object's place in the list during a search. A node's
// state is stored under the node's name, which never starts with "$", so the two keys can't be the same.
std::string GetPlaceKey(const Model& node)
{
    return "$place_" + node.GetName();
}

// True for an object in flight too, so a word isn't finished until its last object is marked
// STATE_GONE. A node that has been destroyed doesn't count.
bool IsLeft(const ref<Model>& node)
{
    return node && node->GetTag() != STATE_GONE;
}

void AddObject(advHOEntry& entry, Model& node)
{
    // Without a saved state, the object has the same tag (-1) as an object in flight. Mark it as waiting.
    if (node.GetTag() == STATE_FLYING)
        node.SetTag(STATE_ASIDE);
    entry.nodes.emplace_back(&node);
}

std::uint32_t GetColor(const advHOEntry& entry)
{
    return GameProperties::Instance().GetColor(entry.locked ? "AdvLockedLabelColor" : "AdvLabelColor");
}
} // namespace

int advHOEntry::GetCount() const
{
    return static_cast<int>(std::ranges::count_if(nodes, IsLeft));
}

int advHOEntry::GetPending() const
{
    return static_cast<int>(std::ranges::count_if(nodes, IsPending));
}

SearchList::SearchList(advAdventure& scene, SceneObjects& objects, SearchLabels& labels)
    : m_scene(scene), m_objects(objects), m_labels(labels)
{
}

// --- Choosing ---

void SearchList::Restore()
{
    // The map sorts the words by their saved places, which puts words with labels before those
    // that were waiting. With 12 labels and the places 14, 2 and 5, the words come back in the
    // order 2, 5, 14. Reserve then keeps labels 2 and 5 for the first two words, and the third
    // waits again.
    std::map<int, advHOEntry> entries;
    for (const ref<Model>& object : m_objects.Get()) {
        const int place = Profile::Instance().GetLocalInt(GetPlaceKey(*object.Get()), m_scene.GetScope());
        // DropFinished writes -1 for objects that are no longer on a list.
        if (place < 0)
            continue;
        const std::string_view word = SceneObjects::GetWord(*object.Get());
        advHOEntry& entry = entries[place];
        if (entry.nodes.empty())
            entry.name = word;
        // One place holds one word. If objects with different words share a place, the first
        // object decides, and those with another word are left out. Found objects are kept, so a
        // finished word comes back too.
        if (entry.name == word)
            entry.nodes.push_back(object);
    }
    std::vector<int> places;
    for (auto& [place, entry] : entries) {
        places.push_back(place);
        m_entries.push_back(std::move(entry));
    }
    m_labels.Reserve(places);
}

bool SearchList::Add(Model* node)
{
    if (!node)
        return false;
    // A word has only one entry. If it is listed already, the node joins that entry unless it is
    // gone or already there, and the result is still false, because true means that a new word was
    // added.
    if (const int index = FindIndex(node); index >= 0) {
        advHOEntry& entry = At(index);
        if (IsLeft(node) && std::ranges::find(entry.nodes, node, &ref<Model>::Get) == entry.nodes.end())
            AddObject(entry, *node);
        return false;
    }

    advHOEntry entry{std::string(SceneObjects::GetWord(*node)), {}};
    // Collects every remaining object with this word, not just `node`, so that the label can show
    // how many there are. If all of them are gone, the word isn't added.
    for (const ref<Model>& object : m_objects.Get()) {
        if (IsLeft(object) && SceneObjects::GetWord(*object.Get()) == entry.name)
            AddObject(entry, *object.Get());
    }
    if (entry.nodes.empty())
        return false;
    m_entries.push_back(std::move(entry));
    return true;
}

void SearchList::Fill(int count, const std::vector<std::string>& excluded)
{
    std::vector<ref<Model>> candidates;
    for (const ref<Model>& object : m_objects.Get()) {
        if (IsLeft(object) && object->GetTag() != STATE_ASIDE &&
            std::ranges::find(excluded, SceneObjects::GetWord(*object.Get())) == excluded.end())
            candidates.push_back(object);
    }
    Shuffle(candidates);

    const int fixed = static_cast<int>(m_entries.size());
    // `count` includes the words that are already on the list: with 3 of them and a count of 10,
    // at most 7 are added. The size is tested again for each candidate, because several candidates
    // can share a word and not every call has to add one.
    for (const ref<Model>& candidate : candidates) {
        if (std::ssize(m_entries) < count)
            m_scene.AddHOItem(candidate.Get());
    }
    // Mix the words that were added earlier with the new ones. Otherwise, the words that the story needs
    // would always come first.
    math::Random random = MakeRandom();
    // The earlier words are at the indices below `fixed`, and each of these positions is swapped
    // with a random one in the whole list.
    for (int i = 0; i < fixed; ++i) {
        if (const int other = random.NextBelow(static_cast<int>(m_entries.size())); other != i)
            std::swap(At(i), At(other));
    }
}

void SearchList::AddAll()
{
    for (const ref<Model>& object : m_objects.Get()) {
        if (FindIndex(object.Get()) < 0)
            m_scene.AddHOItem(object.Get());
    }
}

int SearchList::FindIndex(const TransformNode* node) const
{
    // Compares words, not nodes, so an object gets the index of its word even if the entry doesn't
    // contain that object.
    const auto found = node ? std::ranges::find(m_entries, SceneObjects::GetWord(*node), &advHOEntry::name)
                            : m_entries.end();
    return found == m_entries.end() ? -1 : static_cast<int>(found - m_entries.begin());
}

int SearchList::GetShownCount() const
{
    return std::min(m_labels.GetSlotCount(), static_cast<int>(m_entries.size()));
}

int SearchList::GetFirstWaiting() const
{
    const int count = static_cast<int>(m_entries.size());
    // Skip finished words that have given up their slots. They come after the words on slots, and before the
    // words that wait.
    int index = m_labels.GetSlotCount() > 0 ? GetShownCount() : count;
    // With 5 slots and 8 words, of which 2 finished ones have been swapped out, indices 5 and 6
    // are skipped and the result is 7. If no word waits, the result is the number of words.
    while (index < count && GetEntry(index).GetCount() == 0)
        ++index;
    return index;
}

int SearchList::CountLeft() const
{
    int count = 0;
    for (const advHOEntry& entry : m_entries)
        count += entry.GetCount();
    return count;
}

int SearchList::CountAll() const
{
    std::size_t count = 0;
    for (const advHOEntry& entry : m_entries)
        count += entry.nodes.size();
    // Includes found objects, unlike CountLeft.
    return static_cast<int>(count);
}

// --- Playing ---

void SearchList::Start(const std::string& labelPattern)
{
    // Asks for no more slots than there are words. If there are fewer labels than words, the
    // remaining words wait.
    m_labels.MakeSlots(labelPattern, static_cast<int>(m_entries.size()));
    if (GetShownCount() == 0 && !m_entries.empty())
        Log("No label %s in %s: its search can't be played", labelPattern.c_str(),
            m_scene.GetScope().c_str());
    m_scene.UpdateAllLabels();
    for (int slot = 0; slot < GetShownCount(); ++slot)
        m_scene.ShowHOEntry(slot);

    // Covers the waiting words as well as those on slots, so their objects are prepared before
    // their turn comes.
    for (const advHOEntry& entry : m_entries) {
        for (const ref<Model>& node : entry.nodes) {
            if (!IsPending(node))
                continue;
            node->LoadMask();
            if (!node->HasFlags(TransformNode::Visible))
                Log("Double use of Hidden Object: %s", node->GetName().c_str());
            m_objects.Show(*node.Get(), true);
        }
    }
    // Replace finished words. There can be some if the player left while the last object of a word was still
    // in flight.
    MoveUp();
}

void SearchList::Show(int index)
{
    if (index < 0 || index >= std::ssize(m_entries))
        return;
    // Copy the nodes: OnHOItemShown may add words, and a reference into m_entries would then be invalid.
    const std::vector<ref<Model>> nodes = At(index).nodes;
    for (const ref<Model>& node : nodes) {
        if (!IsPending(node))
            continue;
        const PaneObject* panel = PanelControl::FindPane(node.Get());
        // An object in another panel can be reached only through the zone that opens it, so that
        // zone has to be visible as well.
        if (Model* zone = panel != m_scene.GetGamePanel() ? m_scene.FindZoomZone(panel) : nullptr)
            zone->SetVisible(true);
        // Reads the entry again for each node, because OnHOItemShown may have moved m_entries in
        // memory.
        node->SetTag(STATE_IN_PLAY | (At(index).locked ? STATE_LOCKED : 0));
        m_scene.OnHOItemShown(node.Get());
        // Removing the old zone first keeps a repeated call for the same word from adding a second
        // one.
        m_scene.RemoveZone(node.Get());
        m_scene.AddZone(node.Get(), ZONE_LISTED);
    }

    if (Model* label = m_labels.GetSlot(index)) {
        // Stop the fade-out of the slot's previous word.
        label->RemoveAnimators();
        label->SetVisible(true);
        // Sets the alpha too, because the stopped fade-out may have left the label partly
        // transparent.
        label->SetColor(GetColor(At(index)), TransformNode::ColorAndAlpha);
        m_scene.SetItemLabelColor(At(index), label);
    }
}

int SearchList::Lock(const Model* node, bool locked)
{
    const int index = FindIndex(node);
    if (index < 0)
        return -1;
    At(index).locked = locked;
    // The lock is part of each object's tag, so the tags must follow the flag. A waiting word
    // needs nothing more, as it has no label yet.
    UpdateStates(index);
    if (index >= GetShownCount())
        return index;
    if (locked)
        m_scene.ShowHOEntry(index);
    else
        m_scene.SetItemLabelColor(At(index), m_labels.GetSlot(index));
    return index;
}

void SearchList::SetHintTargets(int index, std::vector<ref<Model>> targets)
{
    At(index).hintTargets = std::move(targets);
}

void SearchList::MoveUp()
{
    for (int slot = 0; slot < GetShownCount(); ++slot) {
        // Looked up anew for each slot, because every swap puts a finished word at the index where
        // the waiting one was. With 5 slots, the first swap uses index 5 and the next one index 6.
        // When no word waits, a finished word keeps its slot, and its label becomes empty.
        const int waiting = GetFirstWaiting();
        if (At(slot).GetCount() == 0 && waiting < std::ssize(m_entries)) {
            std::swap(At(slot), At(waiting));
            m_scene.ShowHOEntry(slot);
        }
    }
    WriteLabels();
}

void SearchList::Save() const
{
    Profile& profile = Profile::Instance();
    for (int index = 0; index < std::ssize(m_entries); ++index) {
        for (const ref<Model>& node : GetEntry(index).nodes) {
            if (!node)
                continue;
            // An object in flight has the tag -1, which would look like an object without a saved
            // state on the next visit, so it is stored as 0.
            profile.SetLocalInt(node->GetName(), std::max(node->GetTag(), 0), m_scene.GetScope());
            // GetPlace needs the slots, so Save must run before SearchLabels::FreeSlots.
            // Afterwards, every word would be stored as waiting.
            profile.SetLocalInt(GetPlaceKey(*node.Get()), m_labels.GetPlace(index), m_scene.GetScope());
        }
    }
}

void SearchList::DropFinished()
{
    // Clears the places of all words, including unfinished ones, which stay in m_entries and get a
    // place again at the next Save. This must come before the erasing, which drops the references
    // to the finished objects.
    for (const advHOEntry& entry : m_entries) {
        for (const ref<Model>& node : entry.nodes) {
            if (node)
                Profile::Instance().SetLocalInt(GetPlaceKey(*node.Get()), -1, m_scene.GetScope());
        }
    }
    std::erase_if(m_entries, [](const advHOEntry& entry) { return entry.GetCount() == 0; });
}

// --- Labels ---

void SearchList::UpdateAll()
{
    for (int index = 0; index < std::ssize(m_entries); ++index)
        UpdateStates(index);
    WriteLabels();
}

void SearchList::UpdateStates(int index)
{
    const advHOEntry& entry = At(index);
    // Replaces the whole tag, so the lock bit is added again below. Objects that aren't pending
    // are skipped, because a new tag would bring found ones back into play.
    const int state = index < GetShownCount() ? STATE_IN_PLAY : STATE_ASIDE;
    for (const ref<Model>& node : entry.nodes) {
        if (IsPending(node))
            node->SetTag(state | (entry.locked ? STATE_LOCKED : 0));
    }
}

void SearchList::WriteLabels()
{
    for (int slot = 0; slot < GetShownCount(); ++slot)
        m_scene.SetItemLabelText(slot);
}

void SearchList::WriteLabel(int slot)
{
    Model* label = slot < GetShownCount() ? m_labels.GetSlot(slot) : nullptr;
    if (!label)
        return;
    const advHOEntry& entry = GetEntry(slot);
    const int count = entry.GetCount();
    const std::string text = "$ID_" + m_scene.GetChapter() + "_" + m_scene.GetLevelName() + "_" + entry.name;
    label->SetVisible(true);
    // The number is added only from two objects upwards. For chapter "A", level "B" and word
    // "key", three objects give "$ID_A_B_key_3", and one gives "$ID_A_B_key". Objects in flight
    // still count, so the number drops only when they are marked as gone.
    label->SetText(count == 0 ? "" : count == 1 ? text : text + "_" + std::to_string(count));
    m_scene.SetItemLabelColor(entry, label);
}

void SearchList::ColorLabel(const advHOEntry& entry, Model* label, bool markOffScreen) const
{
    // With no pending object, the label keeps its present colour.
    if (!label || entry.GetPending() == 0)
        return;
    const bool inView = std::ranges::any_of(entry.nodes, [this](const ref<Model>& node) {
        return IsPending(node) && m_scene.IsInView(node.Get());
    });
    // One pending object in view is enough for the normal or locked colour. If none is in view and
    // `markOffScreen` is set, the off-screen colour replaces even the locked one.
    label->SetColor(inView || !markOffScreen ? GetColor(entry)
                                             : GameProperties::Instance().GetColor("AdvOffScreenLabelColor"),
                    TransformNode::ColorAndAlpha);
}
