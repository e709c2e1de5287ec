/*
 * Implements what the puzzles share: opening, presses, drags and the end. Init opens the level,
 * sets the scope and loads the counters before it calls InitBoard, so that the board can already
 * read its saved values. OnClose works in the opposite order and saves before the level closes.
 * The functions for drags use the level's drag records, in which homeParent and homePosition tell
 * where a piece came from.
 */
#include "minigames/mgBase.h"

#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "scene/ShowNode.h"

// --- Opening ---

void mgBase::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                  const std::string& previousChapter)
{
    // If the panel is already open, a further call keeps the scope, the counters and the random
    // numbers, and only runs InitBoard again.
    if (!GetGamePanel()) {
        GameLevel::Init(level, chapter, previousLevel, previousChapter);
        // Give a replay its own scope, so that it neither reads nor changes the saved state of the real game.
        SetScope(chapter + (IsBonusReplay() ? "_test_" : "_") + level);
        LoadSkipTimer();
        LoadTimeCount();
        m_random.SeedFromTime();
    }
    if (GetGamePanel())
        InitBoard();
}

Model* mgBase::FindNode(const std::string& pattern) const
{
    return GetGamePanel() ? GetGamePanel()->FindChild<Model>(pattern.c_str()) : nullptr;
}

std::vector<Model*> mgBase::FindNodes(const std::string& pattern) const
{
    return GetGamePanel() ? GetGamePanel()->FindChildren<Model>(pattern.c_str()) : std::vector<Model*>();
}

void mgBase::ShowNodes(const std::string& pattern, bool visible, float seconds) const
{
    for (Model* node : FindNodes(pattern))
        Fade(node, visible, seconds);
}

Model* mgBase::RequireNode(const std::string& pattern) const
{
    const std::vector<Model*> nodes = RequireNodes(pattern);
    return nodes.empty() ? nullptr : nodes.front();
}

std::vector<Model*> mgBase::RequireNodes(const std::string& pattern) const
{
    std::vector<Model*> nodes = FindNodes(pattern);
    // Without a panel the list is empty too, but then there is no panel to report.
    if (nodes.empty() && GetGamePanel())
        ReportMistake(GetGamePanel(), "has no node " + pattern + ": the puzzle goes on without it");
    return nodes;
}

int mgBase::LoadValue(std::string_view key) const
{
    return Profile::Instance().GetLocalInt(key, GetScope());
}

void mgBase::SaveValue(std::string_view key, int value) const
{
    Profile::Instance().SetLocalInt(key, value, GetScope());
}

// --- Presses ---

bool mgBase::Update(float time)
{
    Mouse& mouse = Mouse::Instance();
    if (mouse.WentDown(0))
        m_clicked = nullptr;
    if (IsPress(0) && IsTouchFree(0, true))
        mouse.SetPressTaker(this);
    return GameLevel::Update(time);
}

bool mgBase::IsPointingAtControl()
{
    const Mouse& mouse = Mouse::Instance();
    // HasControlAt comes last, so the derived class is only asked while the puzzle can take a
    // press at this point.
    return !IsOver() && !IsUnderDialog() && !IsPointInMenuZone(mouse.GetPosition()) &&
           HasControlAt(mouse.GetPosition());
}

bool mgBase::IsAnyAt(const std::vector<Model*>& nodes, math::vector2 point)
{
    return std::ranges::any_of(nodes,
                               [point](Model* node) { return node->IsVisible() && node->HitTest(point); });
}

int mgBase::CapturePressingTouch(Model* model)
{
    Mouse& mouse = Mouse::Instance();
    for (const int touch : mouse.GetTouches()) {
        // A null model fails for each touch, so the result is -1.
        if (!IsPress(touch) || !model || IsOver() || !IsTouchFree(touch, true) || !GetGamePanel()->IsActive())
            continue;
        // The mouse reports the position of the selected touch, so select the touch before the hit
        // test. The touch stays selected even if it misses the model.
        mouse.SelectTouch(touch);
        if (model->HitTest(mouse.GetPosition())) {
            mouse.CaptureTouch(touch);
            return touch;
        }
    }
    return -1;
}

math::vector2 mgBase::GetPointerIn(TransformNode* frame, int touch)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    return ConvertPoint(mouse.GetRawPosition(), nullptr, frame);
}

// --- Drags ---

bool mgBase::CanDrag(TransformNode* node, DragRecord& drag)
{
    // The end of the puzzle only blocks nodes on the board. For others, such as items from the
    // inventory, GameLevel::CanDrag still decides.
    return !(IsOver() && IsOnBoard(node)) && GameLevel::CanDrag(node, drag);
}

bool mgBase::IsOnBoard(const TransformNode* node)
{
    // During a drag, the node is attached to a carrier, which follows the pointer and always belongs to the
    // game panel. So check the parent that the node had before the drag.
    if (const DragRecord* drag = FindDrag(node); drag && drag->carrier)
        node = drag->homeParent.Get();
    // If the old parent no longer exists, node is null here and the result is false.
    return node && GetGamePanel() && node->IsDescendantOf(GetGamePanel());
}

DragRecord* mgBase::FindRunningDrag(const TransformNode* node)
{
    // A node can have a record whose drag isn't running, so finding the record isn't enough.
    DragRecord* drag = FindDrag(node);
    return drag && drag->IsRunning() ? drag : nullptr;
}

void mgBase::DetachFromCarrier(DragRecord& drag)
{
    drag.snapToCursor = false;
    // Attach first, then set the position: homePosition is relative to the old parent. The drag
    // itself doesn't end here.
    drag.item->AttachTo(drag.homeParent.Get());
    drag.item->SetPosition(drag.homePosition);
}

Model* mgBase::FindClickedPiece(const std::vector<Model*>& pieces, Model* zone)
{
    // If pieces overlap, the press starts a drag of the topmost piece, but the release may be reported for
    // another piece. Return the topmost piece.
    const DragRecord* drag = GetRunningDrag();
    // If piece A lies over piece B, the press starts a drag of A, and the release may name B: A is
    // returned. A piece that was already lifted doesn't count as clicked, so its drag goes on and
    // the zone decides.
    if (drag && !drag->lifted && IsAmong(pieces, drag->item.Get()) && IsAmong(pieces, zone)) {
        // Take the piece out of the record before EndDrag, after which the record may no longer be
        // valid.
        Model* piece = drag->item->AsModel();
        EndDrag(piece);
        return piece;
    }
    return IsAmong(pieces, zone) ? zone : nullptr;
}

bool mgBase::IsReleasedOverMenu(TransformNode* node) const
{
    Model* model = node->AsModel();
    // A node that isn't a model has no rectangle to test here and counts as not covered.
    return model && IsPointInMenuZone(model->GetWorldRect().GetCenter());
}

void mgBase::PutDown(TransformNode* node)
{
    EndDrag(node, IsReleasedOverMenu(node));
}

// --- The end ---

void mgBase::Win()
{
    if (!IsClosed())
        GameWin(false);
}

void mgBase::SaveProgress()
{
    SaveState();
    SaveSkipTimer();
    SaveTimeCount();
}

void mgBase::OnClose()
{
    // SaveState may read the board, so save before the base class closes the level.
    SaveProgress();
    GameLevel::OnClose();
}
