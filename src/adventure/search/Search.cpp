/*
 * Runs a scene's search from the choice of objects to its end, in three modes that can run
 * together: words, shapes and parts. Restore and Select prepare the objects, and the Start
 * functions begin a mode. Take adds an object to m_finds and sends it flying, Arrive plays the
 * effect that Take has chosen, and Count, the last step, removes the entry and refreshes the list
 * and counters. Update picks up flights that were cut short, and calls End when nothing is left to
 * find.
 */
#include "adventure/search/Search.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/scene/advAdventure.h"
#include "adventure/travel/advGameManager.h"
#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "game/CheatNames.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "scene/sprites/SpriteAnim.h"

#include <algorithm>
#include <utility>

namespace {
constexpr char INVENTORY_BAR[] = "Inventory";
constexpr char SEARCH_BAR[] = "Gameplay";
constexpr float BAR_FADE = 0.5f;

// Draws flying objects above the bar and a tutorial, but below a book or menu that opens during the flight.
constexpr int FLIGHT_SORT = 8 * Sprite::SORT_VALUES_PER_LAYER;
// Draws the eraser above the words in the bar.
constexpr int ERASER_SORT = Sprite::SORT_VALUES_PER_LAYER - 100;
constexpr float FLIGHT_SPEED = 200;
constexpr float SHORTEST_FLIGHT = 0.5f;
constexpr float LONGEST_FLIGHT = 1.0f;
constexpr float OBJECT_FADE = 0.3f;
constexpr float LABEL_FADE = 0.2f;
constexpr char TRAIL[] = "particle";

void FadeAway(Model& node)
{
    node.PlayAnimationThen("fadeout2", OBJECT_FADE, [](TransformNode* faded) { faded->SetVisible(false); });
}

// Plays the model's flip-book once, and returns its length in seconds. Callers wait for this time. They can't
// rely on the flip-book's callback, because a hidden flip-book doesn't call it.
float PlayOnce(Model& model)
{
    auto* flipBook = dynamic_cast<SpriteAnim*>(model.GetSprite(0));
    if (!flipBook)
        return 0;
    model.PlaySpriteAnims(0, true);
    return flipBook->GetLength();
}

void ShowNumber(TransformNode* bar, const char* name, int number)
{
    if (Model* counter = bar ? bar->FindChild<Model>(name) : nullptr)
        counter->SetText(std::to_string(number));
}
} // namespace

Search::Search(advAdventure& scene)
    : objects(scene), labels(scene), list(scene, objects, labels), shapes(scene), parts(scene),
      achievements(scene), m_scene(scene)
{
}

// --- Choosing ---

void Search::Restore()
{
    // A tag above SAVED_MARK belongs to a chosen shape and is its state plus the mark; subtracting
    // the mark gives the state back. Shapes come first, because the last loop of this function
    // must recognize them to keep them off the word list.
    for (const ref<Model>& node : objects.Get()) {
        if (node && node->GetTag() > ShapeSearch::SAVED_MARK) {
            node->SetTag(node->GetTag() - ShapeSearch::SAVED_MARK);
            m_scene.AddShapeItem(node.Get());
        }
    }
    list.Restore();
    // Also add chosen objects to the list if their place on it wasn't saved. Older versions of the game
    // didn't save these places.
    for (const ref<Model>& node : objects.Get()) {
        if (IsPending(node) && !shapes.FindInPlay(node.Get()))
            m_scene.AddHOItem(node.Get());
    }
    achievements.Load();
}

void Search::Select(int wordCount, int shapeCount, std::vector<std::string>& excluded)
{
    // Reset the solve time here and not at the end of the previous search: the scene stayed open for a while
    // after that search, and the time continued to run.
    achievements.BeginSearch();
    if (shapeCount > 0)
        shapes.Fill(shapeCount, list);
    GameManager& manager = advGameManager::Instance();
    if (manager.IsCheatActive(CHEAT_LIST_ALL)) {
        list.AddAll();
        manager.SetCheatActive(CHEAT_LIST_ALL, false);
    } else if (wordCount > 0) {
        list.Fill(wordCount, excluded);
    }
    excluded.clear();
}

void Search::HideClutter(int count)
{
    std::vector<Model*> clutter;
    for (const ref<Model>& node : objects.Get()) {
        if (node && node->GetTag() != STATE_GONE && node->HasFlags(TransformNode::Visible) &&
            list.FindIndex(node.Get()) < 0 && !shapes.FindInPlay(node.Get()))
            clutter.push_back(node.Get());
    }
    Shuffle(clutter);
    // std::cmp_less compares the signed and the unsigned number by value: a count of -1 hides
    // nothing, where a plain comparison would treat it as huge. A count above the number of
    // candidates hides them all.
    for (std::size_t i = 0; std::cmp_less(i, count) && i < clutter.size(); ++i)
        objects.HideAsClutter(*clutter[i]);
}

void Search::HideWord(const std::string& object)
{
    // For "coin_2", the word is "coin", so coin_1 and coin_3 are hidden too, except for objects
    // that are on the list.
    const std::string_view word = SceneObjects::GetWord(object);
    for (const ref<Model>& node : objects.Get()) {
        if (node && SceneObjects::GetWord(*node.Get()) == word && list.FindIndex(node.Get()) < 0)
            objects.HideAsClutter(*node.Get());
    }
}

// --- Starting ---

int Search::StartList(const std::string& labelPattern)
{
    m_scene.CancelAllDrags(true, false);
    list.Start(labelPattern);
    Begin(SEARCH_LIST);
    SwitchBar(INVENTORY_BAR, SEARCH_BAR);
    return RefreshCounters();
}

int Search::StartShapes()
{
    m_scene.CancelAllDrags(true, false);
    shapes.Start();
    Begin(SEARCH_SHAPES);
    SwitchBar(INVENTORY_BAR, SEARCH_BAR);
    return RefreshCounters();
}

void Search::StartParts()
{
    m_scene.CancelAllDrags(true, false);
    // If no piece is left, the mode must not begin. Otherwise, Update could find a running search
    // with nothing to do, and end it at once.
    if (parts.Start())
        Begin(SEARCH_PARTS);
    RefreshCounters();
}

void Search::Begin(SearchMode mode)
{
    // A second mode joins the search that is already running, so the finds made so far are kept.
    if (!IsRunning())
        achievements.ResetFinds();
    m_running.set(mode);
}

void Search::SwitchBar(const char* from, const char* to)
{
    // Move the labels out of the old bar first, otherwise they would be destroyed with it.
    labels.MoveSlotsTo(m_scene.GetGamePanel());
    labels.MoveSlotsTo(advGameManager::Instance().FadePanels(from, to, BAR_FADE, false));
}

// --- Handling a found object ---

bool Search::CanTake(const Model& node, SearchMode mode, bool forced) const
{
    if (node.GetTag() <= STATE_GONE)
        return false;
    const int entry = list.FindIndex(&node);
    if ((mode == SEARCH_LIST && entry < 0) || (mode == SEARCH_SHAPES && !shapes.FindInPlay(&node)))
        return false;
    if (!objects.Has(&node))
        return true;
    // Nodes outside `objects` have already been accepted above, without these checks. `forced`
    // overrides the check of the view, but not the lock.
    const bool locked = entry >= 0 && list.GetEntry(entry).locked;
    return !locked && (forced || m_scene.IsInView(&node));
}

bool Search::Take(Model* node, SearchMode mode, bool byPlayer, bool forced)
{
    if (!node || !CanTake(*node, mode, forced))
        return false;
    // The entry must exist before the flight starts, because Arrive looks the object up in
    // m_finds. The fade is the default effect, which the eraser can replace below.
    Find& find = m_finds.emplace_back();
    find.node = node;
    find.effect = &advAdventure::PlayFoundFade;
    m_scene.RemoveZone(node);
    m_scene.ResetWrongClicks();
    m_scene.ShowShadows(node, false);

    // Null for a piece of a group: the piece flies to the origin of its parent, which is its slot.
    TransformNode* goal = nullptr;
    // A listed object is gone only after Count. Shapes and pieces get that tag at the start of the
    // flight, so CanTake refuses a second click on them.
    node->SetTag(mode == SEARCH_LIST ? STATE_FLYING : STATE_GONE);
    if (mode == SEARCH_LIST) {
        const int entry = list.FindIndex(node);
        goal = labels.GetSlot(entry);
        // With three coins behind one word, the first two finds fade, and the last one erases the
        // word.
        if (list.GetEntry(entry).GetPending() == 0)
            find.effect = &advAdventure::PlayEraserEffect;
    } else if (mode == SEARCH_SHAPES) {
        goal = shapes.FindInPlay(node)->picture.Get();
    }
    m_scene.FlyFoundItem(node, goal ? goal->GetPositionIn(node->GetParent()) : math::vector2(),
                         [this, scene = ref<advAdventure>(&m_scene)](TransformNode* arrived) {
                             // The search is a member of the scene. If the scene has been
                             // destroyed, `this` is dangling and mustn't be used.
                             if (scene)
                                 Arrive(arrived);
                         });
    if (byPlayer)
        PlaySoundEffect("finditem");
    m_scene.SaveState();
    achievements.NoteFind();
    return true;
}

void Search::Fly(Model* node, math::vector2 target, NodeCallback arrived)
{
    if (!node)
        return;
    node->SetSort(FLIGHT_SORT, true, true);
    const float speed = node->GetMoveSpeed(target, FLIGHT_SPEED, SHORTEST_FLIGHT, LONGEST_FLIGHT);
    if (Animator* flight = node->MoveToThen(target, speed, std::move(arrived)))
        flight->AddByName("fd_fly");
    if (ParticleEmitter* trail = ParticleManager::Instance().CreateEmitter(node, "HO_find_item", 0, 0)) {
        trail->SetName(TRAIL);
        trail->SetSpawnZone(node);
        trail->SetSort(FLIGHT_SORT - 1, true, true);
    }
}

// With null, finds an entry whose object has been destroyed, as its reference is empty.
// Count(nullptr) relies on this.
std::list<Search::Find>::iterator Search::FindFlight(const TransformNode* node)
{
    return std::ranges::find(m_finds, node,
                             [](const Find& find) -> TransformNode* { return find.node.Get(); });
}

void Search::Arrive(const TransformNode* node)
{
    const auto find = FindFlight(node);
    // std::exchange clears the effect before the call, so it plays once even if Update and the
    // flight's callback both get here. The entry stays in m_finds until Count removes it.
    if (node && find != m_finds.end() && find->effect && !m_scene.IsClosed())
        (m_scene.*std::exchange(find->effect, nullptr))(find->node.Get());
}

void Search::Update()
{
    // If no travel is planned or has begun, the player stays in the scene: let the profile be saved again.
    if (m_scene.GetTravelTarget().empty() && !m_scene.IsOutOfReach())
        m_completionLock.Release();

    // Look for a found object that was destroyed, or whose flight was cut short. Handle only one object per
    // frame, because Arrive and Count can change m_finds.
    const auto cut = std::ranges::find_if(m_finds, [](const Find& find) {
        // An entry without an effect has already arrived, and its effect has been started. The
        // lack of an animator means nothing there.
        return !find.node || (find.effect && !AnimationManager::Instance().FindAnimator(find.node.Get()));
    });
    if (cut == m_finds.end()) {
        // Wait while a modal panel, such as the diary, is open above the scene. The panel would hide the end
        // of the search.
        if (IsRunning() && CountLeft() == 0 && !m_scene.IsUnderDialog())
            End();
    } else if (cut->node) {
        Arrive(cut->node.Get());
    } else {
        // The object is lost, but its entry must go. Otherwise, it would be found here again in
        // each frame, and the search would not end.
        Count(nullptr);
    }
}

void Search::PlayFade(Model* node)
{
    if (node)
        FadeAway(*node);
    m_scene.PlayFoundEffect(node);
}

// Erases the word before the find is counted. With a flip-book of 0.6 seconds, the label and the
// eraser start to fade at 0.6, and PlayFoundEffect follows at 0.8. If the entry has no label, the
// object just fades.
void Search::PlayEraser(Model* node)
{
    const ref<Model> label = labels.GetSlot(list.FindIndex(node));
    if (!label) {
        m_scene.PlayFoundFade(node);
        return;
    }
    const ref<Model> eraser = Model::Create(label.Get());
    eraser->SetName("eraser");
    eraser->SetModelByName("eraser");
    eraser->SetSort(ERASER_SORT, true, true);
    FadeAway(*node);
    LetParticlesFinish(*node);

    // Both nodes can be destroyed during the delay. Their references are then empty, and the node
    // is skipped.
    const auto fadeLabel = [label, eraser](int) {
        if (label)
            label->PlayAnimation("fadeout", LABEL_FADE);
        if (eraser)
            eraser->PlayAnimationThen("fadeout", LABEL_FADE, [](TransformNode* faded) { faded->Release(); });
    };
    const auto count = [this, found = ref<Model>(node)](int) {
        // If the object was destroyed in the meantime, Update notices the empty reference and
        // removes the find.
        if (found && !m_scene.IsClosed())
            m_scene.PlayFoundEffect(found.Get());
    };
    const float erasing = PlayOnce(*eraser.Get());
    GameManager& manager = advGameManager::Instance();
    manager.AddDelayedCall(erasing, 0, fadeLabel, &m_scene, true);
    manager.AddDelayedCall(erasing + LABEL_FADE, 0, count, &m_scene, true);
}

void Search::LetParticlesFinish(const Model& node) const
{
    // Moves the trail out of the fading object, so that the last particles can die out in the
    // scene. A second call, from Count after PlayEraser, finds no direct child and does nothing.
    if (auto* trail = node.FindDirectChild<ParticleEmitter>(TRAIL)) {
        trail->Stop();
        trail->AttachTo(m_scene.GetGamePanel(), true);
    }
}

void Search::Count(Model* node)
{
    // Null is allowed: it removes the entry of a destroyed object, and the list and counters are
    // still refreshed.
    if (const auto find = FindFlight(node); find != m_finds.end())
        m_finds.erase(find);

    if (node) {
        LetParticlesFinish(*node);
        node->SetTag(STATE_GONE);
        if (const advShapeItem* shape = shapes.FindInPlay(node); shape && shape->picture)
            shape->picture->SetVisible(false);
        parts.OnPieceArrived(node);
    }
    list.MoveUp();
    RefreshCounters();
    m_scene.CheckCollectSpeedAchievements(true);
}

int Search::CountLeft() const
{
    // Shapes and pieces count only while their mode runs. Otherwise, pieces whose search hasn't
    // started would keep a word search from ending.
    return list.CountLeft() + (IsRunning(SEARCH_SHAPES) ? shapes.CountLeft() : 0) +
           (IsRunning(SEARCH_PARTS) ? parts.CountLeft() : 0);
}

int Search::RefreshCounters() const
{
    const int left = CountLeft();
    const int total = list.CountAll() + static_cast<int>(shapes.GetInPlay().size()) +
                      (IsRunning(SEARCH_PARTS) ? parts.CountAll() : 0);
    ShowNumber(m_scene.GetMenuZoneRoot(), "Items_left", left);
    ShowNumber(m_scene.GetMenuZoneRoot(), "Items_total", total);
    return left;
}

// --- The end ---

void Search::End()
{
    // Taken before OnComplete, so that whatever this call starts already happens under the lock.
    // Update releases it if no travel follows.
    m_completionLock.Acquire();
    m_scene.OnComplete();
    if (!m_scene.IsClosed())
        m_scene.SaveState();
}

void Search::Complete()
{
    if (PaneObject* closeUp = m_scene.GetOpenCloseUp())
        closeUp->SetVisible(false);
    Profile::Instance().SetGlobalInt(m_scene.GetChapter() + "_" + m_scene.GetLevelName() + SUFFIX_COMPLETED,
                                     1);
    // With no mode running, Update stops calling End.
    m_running.reset();
    // The slots are freed first, as SwitchBar would otherwise carry them over into the inventory
    // bar.
    labels.FreeSlots();
    list.DropFinished();
    shapes.DropFinished();
    SwitchBar(SEARCH_BAR, INVENTORY_BAR);
    m_scene.CheckHOAchievements(true);
}

void Search::Leave(bool restoreInventory)
{
    // Unlike Complete, keeps the modes and the entries, because the search isn't necessarily
    // finished.
    labels.FreeSlots();
    if (restoreInventory && m_scene.HasSearchBar())
        SwitchBar(SEARCH_BAR, INVENTORY_BAR);
}

void Search::Save() const
{
    objects.Save();
    list.Save();
    shapes.Save();
    parts.Save();
    achievements.Save();
}

// --- For developers ---

std::vector<Search::InPlay> Search::GetInPlay() const
{
    std::vector<InPlay> found;
    const auto add = [&](const ref<Model>& node, SearchMode mode) {
        // An object in flight is left out, because Take has already changed its tag.
        if (IsRunning(mode) && node && node->GetTag() == STATE_IN_PLAY)
            found.push_back({node, mode});
    };
    for (const advHOEntry& entry : list.GetEntries()) {
        for (const ref<Model>& node : entry.nodes)
            add(node, SEARCH_LIST);
    }
    for (const ref<Model>& piece : parts.GetPieces())
        add(piece, SEARCH_PARTS);
    for (const advShapeItem& shape : shapes.GetInPlay())
        add(shape.item, SEARCH_SHAPES);
    return found;
}

void Search::FindAll(bool all)
{
    if (!IsRunning())
        return;
    // Collected in advance, because each object taken below changes the tags that GetInPlay reads.
    const std::vector<InPlay> inPlay = GetInPlay();
    for (const InPlay& object : inPlay) {
        if (m_scene.OnHOItemClicked(object.node.Get(), object.mode, false, true) && !all)
            return;
    }
    // Does something only if nothing was in play: what can remain are locked entries, whose labels
    // are updated instead. A negative result counts as a failure, and the next entry is tried.
    for (std::size_t i = 0; inPlay.empty() && i < list.GetEntries().size(); ++i) {
        const advHOEntry& entry = list.GetEntries()[i];
        if (entry.locked && m_scene.UpdateItemLabel(entry.nodes.front().Get(), false) >= 0 && !all)
            return;
    }
}

void Search::DrawFrames() const
{
    for (const InPlay& object : GetInPlay()) {
        if (object.mode == SEARCH_LIST)
            object.node->GetWorldRect().Draw(0xFFFFFFFF);
    }
}
