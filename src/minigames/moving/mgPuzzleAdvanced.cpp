/*
 * Adds two kinds of controls to the jigsaw: switches, which step through their child nodes when
 * clicked, and controllers, which the player drags along a track. Both keep their state in the
 * node attribute "Value": a number counted from 1 for a switch, a fraction of the track for a
 * controller. A pointer move passes through FollowPointerOnTrack to SetControllerValue. Letting go
 * leads to SnapControllerToGrid, and Update then advances the glide to the grid. A win needs right
 * controls as well as placed pieces, and CheckWin does nothing until InitBoard has set
 * m_initialised.
 */
#include "minigames/moving/mgPuzzleAdvanced.h"

#include "anim/AnimationManager.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "scene/ShowNode.h"
#include "scene/Stage.h"

namespace {
std::vector<Model*> GetStates(const Model* node)
{
    return node->FindChildren<Model>("*");
}

bool IsRightState(const Model* node, int state)
{
    return ReadInt(node, "RightValue") == state;
}

// RightValue is in hundredths of the track. With 50, values from about 0.299 to 0.701 are right.
// The extra 0.001 allows for rounding when a value lies exactly 0.2 away.
bool IsRightValue(const Model* controller, float value)
{
    constexpr float tolerance = 0.2f + 0.001f;
    return std::abs(value - static_cast<float>(ReadInt(controller, "RightValue").value_or(-1)) / 100) <=
           tolerance;
}

float GetValue(const Model* controller)
{
    return controller->GetAttributeFloat("Value");
}

int GetGrid(const Model* controller)
{
    return ReadInt(controller, "Grid").value_or(0);
}

// Returns the value at which the controller would come to rest if the player let go of it now.
float GetRestingValue(const Model* controller)
{
    const auto grid = static_cast<float>(GetGrid(controller));
    const float value = GetValue(controller);
    if (grid < 1)
        return value;
    // Round to the nearest multiple of the grid, in hundredths. With a grid of 25 and a value of
    // 0.4, floor(1.6 + 0.5) is 2, which gives 50 and thus 0.5. With a grid of 40, the value 1
    // rounds up to 120, so the clamp is needed.
    return std::clamp(grid * std::floor(value * 100 / grid + 0.5f), 0.0f, 100.0f) / 100;
}

// The number that the profile stores for a controller at the end of its track. The profile can't store
// fractions.
constexpr int STORED_TRACK = 10000;

std::string GetKey(const Model* node)
{
    return node->GetName() + "_Value";
}
} // namespace

// --- Opening ---

void mgPuzzleAdvanced::InitBoard()
{
    // Open the jigsaw before the controllers become dragable. Reset scatters what GetItems
    // returns, which would otherwise include them.
    mgPuzzle::InitBoard();
    for (Model* node : FindNodes("switch_*"))
        AddSwitch(node);
    for (Model* node : FindNodes("controller_*"))
        AddController(node);
    const bool restored = RestoreControls();
    if (!restored)
        SetStartValues();
    m_initialised = true;
    // Check for a win now: the player may have left the puzzle while the last controller was still moving to
    // its right position.
    const bool hasControls = !m_switches.empty() || !m_controllers.empty();
    // A board without controls must have a piece before the check, because a board with no loose
    // pieces counts as solved.
    if (restored && (hasControls || RequireNode("item_*")))
        CheckWin();
}

void mgPuzzleAdvanced::AddSwitch(Model* node)
{
    const int count = static_cast<int>(GetStates(node).size());
    if (count < 2)
        ReportMistake(node, "has fewer than two states: a click changes nothing");
    node->SetAttributeInt("ValueCount", count);
    // -1 means that no state has been shown yet, so the first StepSwitch sets up all the states.
    node->SetAttributeInt("Value", -1);
    AddZone(node);
    m_switches.push_back(node);
}

void mgPuzzleAdvanced::AddController(Model* node)
{
    std::vector<IAnimation*> animations;
    if (Animator* animator = AnimationManager::Instance().FindAnimator(node)) {
        // Pause the animator, because SetControllerValue applies the animation according to the
        // controller's value, not to time.
        animator->SetPaused(true);
        animator->GetAnimations(animations);
    }
    if (IAnimation* animation = animations.empty() ? nullptr : animations.front()) {
        m_rails.emplace(node, Rail{HoldAnimation(animation), Track(*animation, *node)});
    } else {
        ReportMistake(node, "has no animation for its track: it can't be moved");
        // A track that starts and ends at the same place spares the other methods a special case.
        const math::vector2 place = node->GetPositionIn(GetGamePanel());
        m_rails.emplace(node, Rail{nullptr, Track(place, place)});
    }
    RequireInt(node, "RightValue");
    node->SetAttributeInt("Controller", 0);
    // Mark the controller as placed. Otherwise, mgPuzzle would treat it as a loose piece.
    node->SetAttributeInt("Placed", 1);
    AddDragableItem(node);
    m_controllers.push_back(node);
}

// Draws again as long as the last draw was a solution, up to MAX_START_ATTEMPTS times. A single
// wrong control makes `solved` false, which ends the loop after that round.
void mgPuzzleAdvanced::SetStartValues()
{
    std::map<const Model*, int> states;
    std::map<const Model*, float> values;
    bool solved = true;
    for (int i = 0; solved && i < MAX_START_ATTEMPTS; ++i) {
        for (const Model* node : m_switches) {
            states[node] = m_random.NextInt(1, node->GetAttributeInt("ValueCount"));
            solved &= IsRightState(node, states[node]);
        }
        for (const Model* node : m_controllers) {
            // InitialValue is in hundredths: 30 starts the controller at 0.3, and 150 is limited
            // to 100.
            const int hundredths = ReadInt(node, "InitialValue").value_or(m_random.NextInt(0, 100));
            values[node] = static_cast<float>(std::clamp(hundredths, 0, 100)) / 100;
            solved &= IsRightValue(node, values[node]);
        }
    }
    for (Model* node : m_switches)
        StepSwitch(node, states[node], false);
    for (Model* node : m_controllers)
        SetControllerValue(node, values[node], false);
}

// --- Switches ---

bool mgPuzzleAdvanced::OnZoneClick(Model* zone, int)
{
    if (IsOver() || !IsAmong(m_switches, zone))
        return false;
    // If there are only two states, ignore the second press of a double click, because it would undo the
    // first press.
    if (zone->GetAttributeInt("ValueCount") > 2 || AcceptClick(zone))
        StepSwitch(zone, -1, true);
    return true;
}

// A negative index selects the next state. With three states, the order is 1, 2, 3, 1.
void mgPuzzleAdvanced::StepSwitch(Model* node, int index, bool animate)
{
    const std::vector<Model*> states = GetStates(node);
    const int count = static_cast<int>(states.size());
    const int old = node->GetAttributeInt("Value");
    if (index < 0)
        index = old >= 1 && old < count ? old + 1 : 1;
    // Store the number before showing anything, because ShowSwitch calls CheckWin, which reads it.
    node->SetAttributeInt("Value", index);

    const auto show = [&](int number) {
        // ShowSwitch can win the puzzle, so test IsClosed again before showing another state.
        if (number >= 1 && number <= count && !IsClosed())
            ShowSwitch(states[static_cast<std::size_t>(number - 1)], number == index, animate);
    };
    if (old < 0) {
        for (int number = 1; number <= count; ++number)
            show(number);
    } else if (old != index) {
        show(index);
        show(old);
    }
}

void mgPuzzleAdvanced::ShowSwitch(Model* state, bool visible, bool animate)
{
    Fade(state, visible, animate ? 0.5f : 0);
    CheckWin();
}

// --- Controllers ---

bool mgPuzzleAdvanced::Update(float time)
{
    if (!mgPuzzle::Update(time))
        return false;
    for (Model* node : m_controllers) {
        // For mgMovingItemsBase, a dragged controller on the board is an item, and its Update has
        // just put it at the held position. Setting the value again, even unchanged, brings the
        // controller back onto its track.
        if (m_snaps.IsRunning(node) && !IsWon())
            AdvanceGridSnap(node, time);
        else
            SetControllerValue(node, GetValue(node), false);
        // A win at the end of a glide may have closed the puzzle, so don't touch the remaining
        // controllers.
        if (IsClosed())
            return false;
    }
    return true;
}

void mgPuzzleAdvanced::SetControllerValue(Model* node, float value, bool fromPointer)
{
    if (const auto rail = m_rails.find(node); rail != m_rails.end()) {
        // Apply the animation, too, because it may also turn or scale the node.
        if (rail->second.animation)
            rail->second.animation->Apply(value, node);
        node->SetPositionIn(rail->second.track.GetPoint(value), GetGamePanel());
        node->SetProgress(value);
    }
    // Store the value before the call, so that OnControllerValueChanged can read it from the node.
    node->SetAttributeFloat("Value", value);
    OnControllerValueChanged(node, fromPointer);
}

void mgPuzzleAdvanced::OnDragLift(TransformNode* node)
{
    mgPuzzle::OnDragLift(node);
    if (IsController(node))
        OnControllerLifted(node->AsModel());
}

void mgPuzzleAdvanced::OnControllerLifted(Model* node)
{
    Stage::Instance().ShowCursor();
    // Stop a glide that is still running. Otherwise, Update would keep moving the controller while
    // the player drags it.
    m_snaps.Stop(node);
}

void mgPuzzleAdvanced::OnDragMove(TransformNode* node)
{
    if (IsController(node))
        FollowPointerOnTrack(node->AsModel(), true);
}

void mgPuzzleAdvanced::FollowPointerOnTrack(Model* node, bool useDrag)
{
    const DragRecord* drag = FindRunningDrag(node);
    const math::vector2 inParent = !useDrag ? node->GetPosition()
                                   : drag   ? drag->heldPosition
                                            : math::vector2();
    // The held position is relative to the parent, but the track is in the coordinates of the game
    // panel.
    const math::vector2 point = ConvertPoint(inParent, node->GetParent(), GetGamePanel());
    SetControllerValue(node, TrackTimeNear(node, point.x, point.y), true);
}

float mgPuzzleAdvanced::TrackTimeNear(const Model* node, float x, float y) const
{
    const auto rail = m_rails.find(node);
    return rail != m_rails.end() ? rail->second.track.FindNearest({x, y}) : 0;
}

void mgPuzzleAdvanced::ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation)
{
    const bool isController = IsController(node);
    // A controller isn't sent back to where it was taken, because it snaps from where the player
    // let go. mgPuzzle doesn't place it either, since "Placed" is already 1.
    mgPuzzle::ReturnDraggedItem(node, goBack && !isController, noAnimation);
    if (isController)
        SnapControllerToGrid(node->AsModel());
}

void mgPuzzleAdvanced::OnDragEnd(DragRecord& drag, bool dropped)
{
    // Snap the controller here if the drag ends before the controller was lifted, because ReturnDraggedItem
    // isn't called then.
    if (dropped && IsController(drag.item.Get()))
        SnapControllerToGrid(drag.item->AsModel());
}

void mgPuzzleAdvanced::SnapControllerToGrid(Model* node)
{
    // Without a grid, the controller is already at rest, so check for a win now. Otherwise,
    // AdvanceGridSnap does so when the glide has ended.
    if (GetGrid(node) < 1) {
        CheckWin();
        return;
    }
    const float from = GetValue(node);
    const float to = GetRestingValue(node);
    float seconds = 0;
    GetSnapTime(from, to, seconds);
    m_snaps.Start(node, from, to, seconds);
}

void mgPuzzleAdvanced::GetSnapTime(float from, float to, float& duration)
{
    // The whole track takes two seconds, so a glide from 0.4 to 0.5 takes 0.2 seconds.
    duration = 2 * std::abs(from - to);
}

void mgPuzzleAdvanced::AdvanceGridSnap(Model* node, float time)
{
    if (m_snaps.IsRunning(node))
        SetControllerValue(node, m_snaps.Advance(node, time), false);
    // Test again, because Advance may just have ended the glide.
    if (!m_snaps.IsRunning(node))
        CheckWin();
}

// --- The end ---

void mgPuzzleAdvanced::CheckWin()
{
    // While the board opens, Reset calls this function before the controls exist, and StepSwitch
    // calls it before all of them are set. Neither call may win.
    if (m_initialised && !IsOver() && AreControlsRight())
        mgPuzzle::CheckWin();
}

bool mgPuzzleAdvanced::AreControlsRight() const
{
    // Log a switch without RightValue only here, because puzzles that never call this function don't need
    // this attribute.
    const auto isSet = [](const Model* node) {
        return RequireInt(node, "RightValue") == node->GetAttributeInt("Value");
    };
    const auto isNear = [](const Model* node) { return IsRightValue(node, GetValue(node)); };
    // An empty list counts as right, so a puzzle can do without switches or controllers.
    return std::ranges::all_of(m_switches, isSet) && std::ranges::all_of(m_controllers, isNear);
}

// --- The profile ---

void mgPuzzleAdvanced::SaveState()
{
    for (const Model* node : m_switches)
        SaveValue(GetKey(node), node->GetAttributeInt("Value"));
    // Save the resting value, so that leaving during a drag or a glide keeps a value on the grid.
    // With a grid of 25, the value 0.4 is stored as 5000.
    for (const Model* node : m_controllers)
        SaveValue(GetKey(node), static_cast<int>(std::lround(GetRestingValue(node) * STORED_TRACK)));
    mgPuzzle::SaveState();
}

bool mgPuzzleAdvanced::RestoreControls()
{
    const auto load = [this](const Model* node) { return LoadValue(GetKey(node)); };
    const auto isState = [&](const Model* node) {
        return load(node) >= 1 && load(node) <= node->GetAttributeInt("ValueCount");
    };
    const auto isOnTrack = [&](const Model* node) { return load(node) >= 0 && load(node) <= STORED_TRACK; };
    // Restore all values or none: a mixture of saved and random values might already be solved.
    if (!std::ranges::all_of(m_switches, isState) || !std::ranges::all_of(m_controllers, isOnTrack))
        return false;
    // The switches still have the value -1 from AddSwitch, so this shows the saved state and hides
    // the others.
    for (Model* node : m_switches)
        StepSwitch(node, load(node), false);
    for (Model* node : m_controllers)
        SetControllerValue(node, static_cast<float>(load(node)) / STORED_TRACK, false);
    return true;
}
