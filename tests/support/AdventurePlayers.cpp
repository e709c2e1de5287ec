#include "support/AdventurePlayers.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "anim/AnimationManager.h"
#include "core/App.h"
#include "core/StringUtils.h"
#include "core/math/Random.h"
#include "game/CheatNames.h"
#include "input/Mouse.h"
#include "scene/Stage.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>
#include <utility>

namespace {
constexpr math::vector2 SCREEN(1280, 720);

// Returns the item that the player is holding, in a scene or a puzzle. Null if there is none.
const TransformNode* GetHeldNode()
{
    const GameLevel* level = GameManager::CurrentLevel();
    if (const auto* scene = dynamic_cast<const advAdventure*>(level))
        return scene->GetDraggedNode();
    return level && level->GetRunningDrag() ? level->GetRunningDrag()->item.Get() : nullptr;
}

// True while an item is flying, for example to the bar. A player could go on playing, but a test waits until
// the item has landed, because the next step may need it.
bool IsAnythingFlying()
{
    const auto* scene = dynamic_cast<const advAdventure*>(GameManager::CurrentLevel());
    const advInventory& inventory = advInventory::Instance();
    return (scene && scene->IsAnythingFlying()) || inventory.IsReceiving() ||
           std::ranges::any_of(inventory.GetRecords(), [](const advInventoryRecord& record) {
               return record.object && record.object->GetMover();
           });
}

// Returns a random point. Most of the screen doesn't react to clicks, so three of four points are on a button
// or a zone.
math::vector2 AimRoughly(math::Random& random)
{
    std::vector<Model*> targets;
    const GameLevel* level = GameManager::Current()->GetCurrentLevel();
    const int kind = random.NextBelow(4);
    if (kind == 1) {
        for (Model* button : Stage::Instance().GetRoot()->FindChildren<PanelControlButton>("*"))
            targets.push_back(button);
    } else if (kind > 1 && level) {
        for (const ref<Model>& zone : level->GetZones())
            targets.push_back(zone.Get());
    }
    std::erase(targets, nullptr);
    const math::rect area = targets.empty()
                                ? math::rect({}, SCREEN)
                                : targets[random.NextBelow(static_cast<int>(targets.size()))]->GetWorldRect();
    const float across = random.NextFloat();
    return area.GetMin() + math::vector2(across * area.GetWidth(), random.NextFloat() * area.GetHeight());
}
} // namespace

// --- Where the player is ---

std::string AdventurePlayers::GetPlace()
{
    const GameLevel* level = CurrentLevel();
    return level ? level->GetChapter() + "_" + level->GetLevelName() : "";
}

bool AdventurePlayers::IsFree()
{
    const advGameManager& manager = advGameManager::Instance();
    const GameLevel* level = CurrentLevel();
    if (IsAnythingFlying() || !level || level->IsInputLocked() || level->IsOutOfReach() ||
        level->IsCloseRequested() || manager.IsInputBlocked() || manager.HasQueuedTransition() ||
        PanelManager::Instance().FindPanel("Fader"))
        return false;
    // Wait while a close-up grows or shrinks.
    if (level->GetLevelRoot() != level->GetZoomNode() &&
        AnimationManager::Instance().FindAnimator(level->GetLevelRoot()))
        return false;
    const auto* bar = dynamic_cast<const PaneObject*>(level->GetMenuZoneRoot());
    const bool leaving = Scene() && !Scene()->GetTravelTarget().empty();
    return !leaving && (!bar || bar->IsActive()) &&
           (!level->GetGamePanel() || level->GetGamePanel()->IsActive());
}

bool AdventurePlayers::WaitUntilFree()
{
    // Wait until IsFree is true in several frames in a row. In the middle of an event, it may be true for a
    // few frames only: for example, after an item is shown and before it flies to the bar.
    constexpr int calmFrames = 12;
    int calm = 0;
    const bool free = RunUntil([&calm] { return (calm = IsFree() ? calm + 1 : 0) > calmFrames; }, 300);
    EXPECT_TRUE(free) << "The player can't act any more in '" << GetPlace() << "'";
    return free;
}

// --- With the pointer ---

void AdventurePlayers::ClickZone(Place zone)
{
    PutItemBack();
    ClickOn(zone);
    WaitUntilFree();
}

void AdventurePlayers::TakeItem(const std::string& item)
{
    if (const TransformNode* held = GetHeldNode(); held && held->GetName() == item)
        return;
    PutItemBack();
    OpenBar();
    advInventory& inventory = advInventory::Instance();
    const ref<advInventoryItem> object = inventory.FindItemObject(item);
    ASSERT_TRUE(object) << "The bar has no " << item;
    for (const char* arrow : {"b_next", "b_prev"}) {
        for (int i = 0; i < inventory.GetItemCount() && !object->IsVisible(); ++i)
            ClickOn(arrow);
    }
    // On a touch screen, a player takes an item by tapping it, or by dragging it out of the bar. Alternate
    // between the two, to test both.
    if (HasFinger() && std::exchange(m_tapsNext, !m_tapsNext)) {
        ClickOn(object->GetParent());
    } else {
        Grab(object->GetParent());
        if (HasFinger())
            CarryTo(SCREEN * 0.5f);
    }
    ASSERT_EQ(GetHeldNode(), object.Get()) << item << " can't be taken";
}

void AdventurePlayers::UseItem(const std::string& item, Place zone)
{
    TakeItem(item);
    CarryTo(GetPointerForHeldItem(zone.point));
    // If no button is held, the item follows the pointer, and a click drops it.
    if (!Mouse::Instance().IsDown(0))
        Press();
    Release();
    WaitUntilFree();
}

bool AdventurePlayers::CanPutIn(const std::string& item)
{
    return !CurrentLevel()->IsBonusReplay() && advInventory::Instance().IsItemComplete(item);
}

void AdventurePlayers::PutItemBack()
{
    if (!GetHeldNode())
        return;
    CarryTo({SCREEN.x - 1, SCREEN.y - 1});
    RunSeconds(0.5f);
    Press();
    Release();
    WaitUntilFree();
}

void AdventurePlayers::SearchScene()
{
    const ref<advAdventure2> scene = Scene();
    ASSERT_TRUE(scene && scene->IsSearchRunning()) << "No search is running in " << GetPlace();
    for (int clicks = 0; scene && scene->IsSearchRunning(); ++clicks) {
        ASSERT_LT(clicks, 200) << "The search in " << GetPlace() << " still isn't finished";
        SearchOnce(*scene.Get());
    }
}

void AdventurePlayers::SearchOnce(advAdventure2& scene)
{
    const Search& search = scene.GetSearch();
    std::vector<Model*> wanted;
    for (const Search::InPlay& object : search.GetInPlay())
        wanted.push_back(object.node.Get());
    for (int slot = 0; slot < search.list.GetShownCount(); ++slot) {
        const advHOEntry& entry = search.list.GetEntries()[slot];
        if (!entry.locked || entry.hintTargets.empty())
            continue;
        // This word needs a tool that lies in the scene: drag the tool to the place where it is used.
        if (Model* tool = entry.hintTargets.front().Get(); tool && GameLevel::IsDragable(tool)) {
            DragTo(tool, entry.hintTargets.back().Get());
            WaitUntilFree();
            return;
        }
        wanted.push_back(entry.hintTargets.front().Get());
    }

    const auto inView = std::ranges::find_if(wanted, [&](const Model* node) { return scene.IsInView(node); });
    if (inView != wanted.end())
        ClickZone(*inView);
    else if (wanted.empty())
        RunSeconds(0.5f);
    else if (scene.GetOpenCloseUp())
        LeaveCloseUp();
    else
        ClickZone(scene.FindZoomZone(PanelControl::FindPane(wanted.front())));
}

// --- Playing until isOver is true ---

bool AdventurePlayers::PlayByHints(const Condition& isOver, int mostHints)
{
    for (int hints = 0; hints < mostHints && !isOver() && WaitUntilFree(); ++hints) {
        if (!Scene()) {
            SolvePuzzle(*CurrentLevel());
            continue;
        }
        const std::vector<ref<Model>> shown = AskForHint();
        if (shown.empty())
            RunSeconds(1);
        else if (dynamic_cast<advInventoryItem*>(shown.back().Get()))
            UseItem(std::string(shown.back()->GetName()), shown.front().Get());
        else
            ClickZone(shown.front().Get());
    }
    return isOver();
}

std::vector<ref<Model>> AdventurePlayers::AskForHint()
{
    RunUntil([] { return !Find("hint"); });
    Scene()->ShowHint();
    std::vector<ref<Model>> shown;
    for (TransformNode* hint : Stage::Instance().GetRoot()->FindChildren("hint")) {
        Model* target = hint->GetParent()->AsModel();
        shown.insert(dynamic_cast<advInventoryItem*>(target) ? shown.end() : shown.begin(), target);
    }
    return shown;
}

bool AdventurePlayers::PlayAutomatically(const Condition& isOver, float seconds)
{
    if (!Manager().FindCheat(CHEAT_AUTO_PLAY))
        Manager().AddCheat(CHEAT_AUTO_PLAY, "", false, true);
    Manager().SetCheatActive(CHEAT_AUTO_PLAY, true);
    const bool over = RunUntil(isOver, seconds);
    Manager().SetCheatActive(CHEAT_AUTO_PLAY, false);
    return over;
}

bool AdventurePlayers::PlayRoughly(const Condition& isOver, std::uint32_t seed, float seconds)
{
    constexpr float frame = 1.0f / 60;
    constexpr int keys[] = {8, 9, 13, 27, 32, 37, 39, 'H', 'M', 'S', '1', 112};
    math::Random random;
    random.Seed(seed);
    math::Random::BeginRepeatable();
    const auto move = [&] {
        const math::vector2 point = AimRoughly(random);
        MovePointer(point.x, point.y);
    };

    for (float played = 0; played < seconds && !isOver();) {
        const int act = random.NextBelow(100);
        const int button = random.NextBelow(10) == 0 ? 1 : 0;
        if (act < 80) {
            // A click, or a drag if the pointer moves before the release.
            move();
            RunFrames();
            Press(button);
            if (act >= 50) {
                move();
                RunFrames(2);
            }
            Release(button);
        } else if (act < 86) {
            PressKey(keys[random.NextBelow(std::size(keys))]);
        } else if (act < 89) {
            App::SetPause(true);
            RunFrames(2);
            App::SetPause(false);
        } else if (act < 92 && IsFree()) {
            CurrentLevel()->ShowHint();
        } else {
            move();
        }
        const int wait = random.NextBelow(4) == 0 ? random.NextBelow(60) : random.NextBelow(4);
        RunFrames(wait, frame);
        // Count the act as one frame, although clicks and drags take a few more.
        played += static_cast<float>(wait + 1) * frame;
    }
    math::Random::EndRepeatable();
    CloseDialogs();
    return isOver();
}

std::string AdventurePlayers::Read(const std::string& name)
{
    const Model* node = FindModel(name);
    return node ? WideToUtf8(node->GetText()) : "(no " + name + ")";
}
