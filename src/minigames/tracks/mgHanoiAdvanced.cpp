/*
 * Builds a board of slots, tracks and pieces from the panel's nodes, and turns drags and clicks
 * into moves of one piece at a time. A drag takes a piece, sets its goal as the pointer moves, and
 * lets it go. A click on a piece's slot and then on a free one sends it along a route. Update
 * advances the moving piece in fixed steps and then places its node, while EndFlight finishes a
 * move at once before new input is handled.
 */
#include "minigames/tracks/mgHanoiAdvanced.h"

#include "anim/AnimationManager.h"
#include "game/GameManager.h"
#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "scene/Stage.h"

namespace {
Track ReadTrack(const std::string& name, const HanoiSlot& from, const HanoiSlot& to)
{
    Animation* animation = AnimationManager::Instance().GetAnimationByName(name.c_str());
    if (!animation) {
        ReportMistake(from.node,
                      "has a track with the unknown animation " + name + ": this track is straight");
        return {from.centre, to.centre};
    }
    Model* probe = Model::Create(nullptr);
    Track track(*animation, *probe);
    probe->Release();
    return track;
}
} // namespace

// --- Opening ---

void mgHanoiAdvanced::InitBoard()
{
    // Don't lift a piece as soon as it is pressed. Otherwise, the slot under the piece would get no clicks.
    SetDeferredLift(true);
    const std::vector<Model*> slots = RequireNodes("slot_*");
    for (Model* node : slots)
        AddSlot(node);
    // Neighbours are looked up by name, so all slots must exist first. The map never moves its
    // elements, so paths and pieces can point to them.
    for (const Model* node : slots)
        AddPaths(m_slots.at(node->GetName()));
    for (Model* node : RequireNodes("dummy_*"))
        AddPiece(node);
    PlaceAtStartSlots();
    if (RestoreArrangement() && AllOnTarget())
        Win();
}

void mgHanoiAdvanced::AddSlot(Model* node)
{
    HanoiSlot& slot = m_slots[node->GetName()];
    slot.node = node;
    slot.centre = GetBoxIn(node, GetGamePanel()).GetCenter();
    slot.dockable = ReadInt(node, "is_dockable").value_or(0) != 0;
    if (m_options & ClickSlots)
        AddZone(node);
}

void mgHanoiAdvanced::AddPaths(HanoiSlot& slot)
{
    // The first missing number ends the list: with next_slot_1 and next_slot_3, only the first is
    // read.
    for (int i = 1; slot.node->FindAttribute(FormatString("next_slot_%d", i)); ++i) {
        const std::string number = std::to_string(i);
        HanoiSlot* next = RequireSlot(slot.node, "next_slot_" + number);
        const std::optional<std::string> name = RequireText(slot.node, "arc_anim_" + number);
        if (!next || !name)
            continue;
        // Slots that name the same animation share one path, and the first of them sets its
        // direction. If slot A leads to B with invert_anim 1, the path runs from B to A, so
        // progress 0 lies at B.
        auto path = m_paths.find(*name);
        if (path == m_paths.end()) {
            const bool inverted = ReadInt(slot.node, "invert_anim_" + number) == 1;
            HanoiSlot* from = inverted ? next : &slot;
            HanoiSlot* to = inverted ? &slot : next;
            path = m_paths.emplace(*name, HanoiPath{from, to, ReadTrack(*name, *from, *to)}).first;
        }
        // This fails if the slot names itself, or if the animation already belongs to a path
        // between another pair of slots. GetOtherEnd would then give a wrong slot.
        if (next != &slot && path->second.Touches(&slot) && path->second.Touches(next))
            slot.paths.push_back(&path->second);
        else
            ReportMistake(slot.node,
                          "has a track " + *name + " that doesn't lead to its neighbour: it is ignored");
    }
    if (slot.paths.empty() && !slot.node->FindAttribute("next_slot_1"))
        ReportMistake(slot.node, "has no next_slot_1: no piece can leave it");
}

void mgHanoiAdvanced::AddPiece(Model* node)
{
    m_pieces.emplace_back(node, RequireSlot(node, "target_slot"));
    if (m_options & DragPieces)
        AddDragableItem(node);
}

HanoiSlot* mgHanoiAdvanced::RequireSlot(const Model* node, const std::string& attribute)
{
    const std::optional<std::string> name = RequireText(node, attribute);
    HanoiSlot* slot = name ? FindSlot(*name) : nullptr;
    if (name && !slot)
        ReportMistake(node, "has an unknown slot in " + attribute + ": the attribute is ignored");
    return slot;
}

// --- Slots and pieces ---

HanoiSlot* mgHanoiAdvanced::FindSlot(const std::string& name)
{
    const auto found = m_slots.find(name);
    return found != m_slots.end() ? &found->second : nullptr;
}

HanoiPiece* mgHanoiAdvanced::FindPiece(const TransformNode* node)
{
    const auto found = std::ranges::find(m_pieces, node, &HanoiPiece::GetNode);
    return found != m_pieces.end() ? &*found : nullptr;
}

HanoiPiece* mgHanoiAdvanced::FindPieceInFlight()
{
    const auto found = std::ranges::find_if_not(m_pieces, &HanoiPiece::IsAtRest);
    return found != m_pieces.end() ? &*found : nullptr;
}

bool mgHanoiAdvanced::AllOnTarget() const
{
    // all_of is true for an empty list, so a board without pieces needs its own test. A piece
    // without a target also keeps this false.
    return !m_pieces.empty() && std::ranges::all_of(m_pieces, &HanoiPiece::IsOnTarget);
}

void mgHanoiAdvanced::PlacePieceOnPath(const HanoiPiece& piece)
{
    if (piece.GetSlot())
        PutAt(piece.GetNode(), piece.GetPlace(), GetGamePanel());
}

// --- Arrangements ---

const char* mgHanoiAdvanced::GetStartAttribute(int difficulty)
{
    return difficulty == GameManager::EXPERT     ? "start_slot_expert"
           : difficulty == GameManager::ADVANCED ? "start_slot_normal"
                                                 : "start_slot_easy";
}

void mgHanoiAdvanced::PlaceAtStartSlots()
{
    m_difficulty = GameManager::Current()->GetGameDifficulty();
    const std::string attribute = GetStartAttribute(m_difficulty);
    std::vector<HanoiSlot*> slots;
    for (const HanoiPiece& piece : m_pieces) {
        HanoiSlot* slot = RequireSlot(piece.GetNode(), attribute);
        // If two pieces name the same slot, the first keeps it. The second gets a null entry, so
        // that the list stays in step with m_pieces.
        if (slot && (!slot->dockable || std::ranges::count(slots, slot) > 0)) {
            ReportMistake(piece.GetNode(),
                          "can't be placed on its " + attribute + ": the player can't move it");
            slot = nullptr;
        }
        slots.push_back(slot);
    }
    Arrange(slots);
}

bool mgHanoiAdvanced::RestoreArrangement()
{
    Arrangement arrangement;
    if (!IsBonusReplay())
        LoadArrangement(arrangement);
    // SaveState leaves out pieces without a slot, so an arrangement saved with such a piece is too
    // short and is ignored.
    if (arrangement.empty() || arrangement.size() != m_pieces.size())
        return false;
    std::vector<HanoiSlot*> slots;
    for (const HanoiPiece& piece : m_pieces) {
        HanoiSlot* slot = FindSlot(arrangement[piece.GetNode()->GetName()]);
        if (!slot || !slot->dockable || std::ranges::count(slots, slot) > 0)
            return false;
        slots.push_back(slot);
    }
    Arrange(slots);
    return true;
}

void mgHanoiAdvanced::Arrange(const std::vector<HanoiSlot*>& slots)
{
    m_chosen = nullptr;
    // Dock marks only its own slot, so clear all flags before the first piece docks. Clearing them
    // later would free slots just taken.
    for (auto& [name, slot] : m_slots)
        slot.occupied = false;
    for (std::size_t i = 0; i < m_pieces.size(); ++i) {
        m_pieces[i].Dock(slots[i]);
        PlacePieceOnPath(m_pieces[i]);
    }
}

void mgHanoiAdvanced::SaveState()
{
    if (IsBonusReplay())
        return;
    Arrangement arrangement;
    for (const HanoiPiece& piece : m_pieces) {
        // A moving piece still has the slot that it left, so that slot is saved.
        if (piece.GetSlot())
            arrangement[piece.GetNode()->GetName()] = piece.GetSlot()->node->GetName();
    }
    SaveArrangement(arrangement);
}

void mgHanoiAdvanced::OnClose()
{
    // If the player has let go of a piece that is still moving, finish the move, so that it counts.
    if (HanoiPiece* piece = FindPieceInFlight())
        piece->Arrive();
    mgBase::OnClose();
}

void mgHanoiAdvanced::LoadTimers()
{
    mgBase::LoadTimers();
    if (IsOver() || m_difficulty == GameManager::Current()->GetGameDifficulty())
        return;
    CancelAllDrags(true, false);
    PlaceAtStartSlots();
}

// --- Moving ---

bool mgHanoiAdvanced::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    HanoiPiece* piece = IsOver() ? nullptr : FindPieceInFlight();
    const DragRecord* drag = piece ? FindRunningDrag(piece->GetNode()) : nullptr;
    // If the player presses a moving piece, the piece stops until it is clear whether the press is a drag or
    // a click.
    if (!piece || (drag && !drag->lifted)) {
        m_timeLeft = 0;
        return true;
    }
    constexpr float rounding = 1e-5f;
    // Time that doesn't fill a step is kept for the next frame: 0.04 s gives two steps and leaves
    // about 0.0067 s. The rounding margin lets a frame of 1/60 s give its step even if the sum
    // falls just short.
    for (m_timeLeft += time; m_timeLeft > HanoiPiece::STEP - rounding; m_timeLeft -= HanoiPiece::STEP)
        piece->Step();
    ShowFlight(*piece);
    return !IsClosed();
}

void mgHanoiAdvanced::ShowFlight(const HanoiPiece& piece)
{
    PlacePieceOnPath(piece);
    // A moving piece still counts as standing on the slot that it left, so only test for a win
    // once it rests.
    if (piece.IsAtRest() && AllOnTarget())
        Win();
}

void mgHanoiAdvanced::EndFlight()
{
    if (HanoiPiece* piece = IsOver() ? nullptr : FindPieceInFlight()) {
        piece->Arrive();
        ShowFlight(*piece);
    }
}

void mgHanoiAdvanced::UpdateDragInput(float time)
{
    // If the player presses beside a moving piece, end the move first: they may mean the place where the
    // piece will arrive.
    const HanoiPiece* piece = IsPress(0) ? FindPieceInFlight() : nullptr;
    if (piece && !piece->GetNode()->HitTest(Mouse::Instance().GetPosition()))
        EndFlight();
    mgBase::UpdateDragInput(time);
}

bool mgHanoiAdvanced::CanDrag(TransformNode* node, DragRecord& drag)
{
    const HanoiPiece* piece = FindPiece(node);
    // A moving piece that is pressed itself isn't sent to its goal, so the player can catch it on
    // the way. A press on another piece ends the move first.
    if (piece && piece != FindPieceInFlight())
        EndFlight();
    // Take and Follow use the piece's slot without a test, so a piece without one can't be
    // dragged.
    return (!piece || piece->GetSlot()) && mgBase::CanDrag(node, drag);
}

void mgHanoiAdvanced::OnDragStart(DragRecord& drag)
{
    if (const HanoiPiece* piece = FindPiece(drag.item.Get())) {
        DetachFromCarrier(drag);
        // Keeps the piece from jumping to the pointer. If the piece is at (110, 45) and the
        // pointer at (100, 50), the offset is (10, -5); with the pointer at (130, 50), Follow then
        // gets (140, 45).
        m_grabOffset = piece->GetPlace() - GetPointerIn(GetGamePanel(), drag.touch);
    }
}

void mgHanoiAdvanced::OnDragLift(TransformNode* node)
{
    mgBase::OnDragLift(node);
    if (HanoiPiece* piece = FindPiece(node)) {
        piece->Take();
        // Keep the cursor visible. The piece can't leave its track, so it doesn't always lie at the pointer.
        Stage::Instance().ShowCursor();
    }
}

void mgHanoiAdvanced::OnDragMove(TransformNode* node)
{
    HanoiPiece* piece = FindPiece(node);
    const DragRecord* drag = FindRunningDrag(node);
    if (piece && drag && drag->lifted)
        piece->Follow(GetPointerIn(GetGamePanel(), drag->touch) + m_grabOffset);
}

void mgHanoiAdvanced::ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation)
{
    // LetGo chooses where a piece ends, so the base class mustn't be told to take it back.
    mgBase::ReturnDraggedItem(node, goBack && !FindPiece(node), noAnimation);
}

void mgHanoiAdvanced::OnDragEnd(DragRecord& drag, bool)
{
    // Without a lift, Take hasn't run. A travelling piece may then have no m_nextPath, which LetGo
    // needs.
    if (HanoiPiece* piece = FindPiece(drag.item.Get()); piece && drag.lifted)
        piece->LetGo();
}

bool mgHanoiAdvanced::OnZoneRelease(Model* zone, int)
{
    HanoiSlot* slot = FindSlot(zone->GetName());
    if (!slot)
        return false;
    // If there is a piece on the slot, the press has also started a drag, so end this drag.
    if (const DragRecord* drag = GetRunningDrag(); drag && !drag->lifted)
        EndDrag(drag->item.Get());
    EndFlight();
    if (IsOver())
        return false;
    // The choice is cleared whether or not the piece can travel. After a failed move, or a second
    // click on the same slot, the player must choose again.
    if (HanoiPiece* chosen = std::exchange(m_chosen, nullptr))
        chosen->TravelTo(slot);
    else if (const auto piece = std::ranges::find(m_pieces, slot, &HanoiPiece::GetSlot);
             piece != m_pieces.end())
        m_chosen = &*piece;
    return false;
}

// --- The end ---

void mgHanoiAdvanced::OnTimer(const std::string& name)
{
    if (name == "GameWin_NoSkip" || name == "GameWin_Skip")
        GameWin(name == "GameWin_Skip");
}

bool mgHanoiAdvanced::Skip()
{
    if (IsWon())
        return false;
    CancelAllDrags(true, false);
    ShowSolved();
    return mgBase::Skip();
}

void mgHanoiAdvanced::ShowSolved()
{
    // Only the nodes move. The pieces keep their slots, so AllOnTarget and SaveState still go by
    // the player's arrangement.
    for (const HanoiPiece& piece : m_pieces) {
        if (!piece.GetTarget())
            continue;
        piece.GetNode()->PlayAnimation("fadein");
        PutAt(piece.GetNode(), piece.GetTarget()->centre, GetGamePanel());
    }
}
