/*
 * Lets the player swap items between places and turn them with arrow zones, until each place has
 * been solved by its own item standing upright. A swap or a turn starts an animation, and its
 * result is checked only when the reference to that animation has become null, in
 * ApplyFinishedMoves. A new click calls FinishMovesNow first, so that moves don't overlap.
 * SaveState and RestorePlaces carry the items and the solved places over to a later visit, but not
 * the angles.
 */
#include "minigames/turning/mgRotateItems.h"

#include "core/math/Scalar.h"
#include "game/profile/Profile.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "minigames/turning/ItemRotateAnim.h"
#include "scene/ShowNode.h"

namespace {
// Returns the number that represents the item in the profile.
int GetDigit(const Model* item)
{
    // The last character of the name: 3 for "item_3". Items whose names end alike can't be told
    // apart in the profile.
    return item ? item->GetName().back() - '0' : mgRotateItems::NO_ITEM;
}

// True if the place isn't solved, and a visible item stands on it.
bool IsInPlay(const RotatePlace& place)
{
    return !place.IsSolved() && place.GetItem() && place.GetItem()->IsVisible();
}
} // namespace

// --- Opening ---

void mgRotateItems::InitBoard()
{
    m_items = RequireNodes("item_*");
    m_arrows = FindNodes("zone_rotate_*");
    for (Model* zone : m_arrows)
        AddZone(zone);
    Setup();
}

void mgRotateItems::Setup()
{
    // Keeps PutItem from saving while the places are only partly filled, which would store the
    // others as empty.
    m_isSetUp = false;
    m_selection.Clear();
    m_turning = nullptr;
    const std::vector<Model*> nodes = RequireNodes("place_*");
    m_places = std::vector<RotatePlace>(nodes.begin(), nodes.end());
    // Must come before the loop, which reads the attributes that this call rewrites.
    RestorePlaces();
    for (RotatePlace& place : m_places) {
        const std::string name = ReadText(place.GetNode(), "InitialItem").value_or("");
        Model* item = FindItem(name);
        if (item && std::ranges::count(m_places, item, &RotatePlace::GetItem) == 0)
            PutItem(&place, item, true);
        else if (!name.empty())
            ReportMistake(place.GetNode(), "has an InitialItem that isn't a free item: it stays empty");
        // PutItem can win: if all places are restored as solved, the first item is enough.
        if (IsClosed())
            return;
    }
    m_isSetUp = true;
}

// Returns the first match in the order of m_places: "1" also fits a "place_10".
RotatePlace* mgRotateItems::FindPlace(const std::string& text)
{
    const auto found = std::ranges::find_if(
        m_places, [&text](const RotatePlace& place) { return NameContains(*place.GetNode(), text); });
    return found != m_places.end() ? &*found : nullptr;
}

Model* mgRotateItems::FindItem(const std::string& name) const
{
    const auto found = std::ranges::find(m_items, name, &Model::GetName);
    return found != m_items.end() ? *found : nullptr;
}

void mgRotateItems::PutItem(RotatePlace* place, Model* item, bool initial)
{
    if (place->GetItem())
        return;
    place->SetItem(item);
    ScrambleItem(place, initial);
    if (place->CheckPlaced())
        OnPlaceSolved(place, true);
    // If the player has just inserted the item, save now: the profile already stores that the item was
    // inserted, but not yet on which place it stands.
    if (m_isSetUp)
        SaveState();
    CheckAllPlaced();
}

void mgRotateItems::ScrambleItem(RotatePlace* place, bool)
{
    // An item on a place that was restored as solved keeps its angle. The last test keeps a step
    // of 0 out of the division below, and also refuses a step that isn't a number.
    if (!place->GetItem() || place->IsSolved() || !(m_angleStep >= 1))
        return;
    // Starts at 1, so that the item isn't upright: an angle step of 90 gives 1 to 3 steps, which
    // are 90, 180 or 270 degrees.
    const int steps = m_random.NextInt(1, static_cast<int>(360 / m_angleStep) - 1);
    place->GetItem()->SetRotation(DegToRad(static_cast<float>(steps) * m_angleStep));
}

// --- A frame ---

bool mgRotateItems::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    // Comes before the clicks, so that they see the result of moves that have just ended.
    ApplyFinishedMoves();
    for (RotatePlace& place : m_places) {
        if (CapturePress(place.GetNode()))
            OnPlaceClicked(&place);
    }
    return !IsClosed();
}

void mgRotateItems::ApplyFinishedMoves()
{
    if (m_turning && !m_turn && !IsOver())
        OnTurnDone();
    if (m_swapping && !m_swapMoves[0] && !m_swapMoves[1] && !IsOver()) {
        m_swapping = false;
        OnSwapDone();
    }
}

void mgRotateItems::FinishMovesNow()
{
    // ApplyFinishedMoves waits for these references to become null, so the animators must go
    // first. The list holds copies, so the loop doesn't depend on members that may change
    // meanwhile.
    for (const ref<Animator>& move : {m_turn, m_swapMoves[0], m_swapMoves[1]}) {
        if (move)
            move->GetTarget()->RemoveAnimators();
    }
    ApplyFinishedMoves();
}

bool mgRotateItems::HasControlAt(math::vector2 point)
{
    return IsAnyAt(m_arrows, point) || std::ranges::any_of(m_places, [this, point](RotatePlace& place) {
               return CanSelect(place) && place.GetNode()->HitTest(point);
           });
}

// --- Swapping ---

bool mgRotateItems::CanSelect(const RotatePlace& place) const
{
    return m_swapEnabled && IsInPlay(place);
}

void mgRotateItems::OnPlaceClicked(RotatePlace* place)
{
    if (!AcceptClick(place->GetNode()))
        return;
    // During a swap the selection still holds the swapped pair, which OnSwapDone reads and clears.
    // So finish the swap before this click changes the selection, and only then test the place,
    // which may now be solved.
    FinishMovesNow();
    if (!IsOver() && CanSelect(*place))
        m_selection.Click(*this, place, &mgRotateItems::Select, &mgRotateItems::OnSamePlaceClicked,
                          &mgRotateItems::OnClickDone);
}

void mgRotateItems::Select(RotatePlace* place)
{
    Tint(place->GetItem(), COLOR_SELECTED);
    if (m_selection.IsPair())
        OnPairSelected();
}

void mgRotateItems::Unselect(RotatePlace* place)
{
    if (place->GetItem())
        Tint(place->GetItem(), COLOR_PLAIN);
    m_selection.Remove(place);
}

void mgRotateItems::UnselectAll()
{
    // Loops over a copy, because Unselect removes places from the selection.
    for (RotatePlace* place : std::vector(m_selection.Get()))
        Unselect(place);
}

void mgRotateItems::SwapItems()
{
    const std::vector<RotatePlace*>& places = m_selection.Get();
    if (!m_selection.IsPair() || std::ranges::any_of(places, &RotatePlace::IsSolved)) {
        UnselectAll();
        return;
    }
    Model* first = places[0]->GetItem();
    places[0]->SetItem(places[1]->GetItem());
    places[1]->SetItem(first);
    AnimateSwap();
}

void mgRotateItems::AnimateSwap()
{
    constexpr float speed = 1200;
    const std::vector<RotatePlace*>& places = m_selection.Get();
    for (const std::size_t i : {0u, 1u}) {
        Model* item = places[i]->GetItem();
        // SwapItems has already given each item its new place. Put it back where it came from, so
        // that it glides from there to the origin of its new place.
        PutAt(item, {}, places[1 - i]->GetNode());
        m_swapMoves[i] = item->MoveTo({}, speed);
    }
    m_swapping = true;
}

void mgRotateItems::OnSwapDone()
{
    // UnselectAll empties the selection, so copy the pair first.
    const std::vector<RotatePlace*> swapped = m_selection.Get();
    UnselectAll();
    for (RotatePlace* place : swapped) {
        if (place->CheckPlaced())
            OnPlaceSolved(place, false);
    }
    CheckAllPlaced();
}

// --- Turning ---

void mgRotateItems::ShowRotateZones(bool show, bool animate)
{
    // Takes effect at once: TurnItem refuses clicks on zones that are still fading out.
    m_zonesEnabled = show;
    for (Model* zone : FindNodes("zone_rotate*"))
        Fade(zone, show, animate ? 0.3f : 0);
}

bool mgRotateItems::OnZoneClick(Model* zone, int)
{
    for (const bool counterClockwise : {false, true}) {
        const std::string_view prefix =
            counterClockwise ? "zone_rotate_counterclockwise_" : "zone_rotate_clockwise_";
        if (zone->GetName().starts_with(prefix) && zone->IsVisible()) {
            // The zone "zone_rotate_clockwise_2" passes "2". The click counts as handled even if
            // no turn follows.
            TurnItem(zone->GetName().substr(prefix.size()), counterClockwise);
            return true;
        }
    }
    return false;
}

void mgRotateItems::TurnItem(const std::string& text, bool counterClockwise)
{
    // This may win or solve the place, so the tests come after it. m_turn and m_turning have room
    // for one turn only.
    FinishMovesNow();
    RotatePlace* place = m_zonesEnabled && !IsOver() ? FindPlace(text) : nullptr;
    if (!place || !IsInPlay(*place))
        return;
    Model* item = place->GetItem();
    const float step = DegToRad(m_angleStep);
    const float from = item->GetRotation();
    m_turn = item->StartAnimation(new ItemRotateAnim(from, counterClockwise ? from - step : from + step),
                                  step / m_turnSpeed);
    m_turning = place;
    Unselect(place);
}

void mgRotateItems::OnTurnDone()
{
    // Cleared before the check, so that ApplyFinishedMoves doesn't handle the same turn twice.
    if (RotatePlace* place = std::exchange(m_turning, nullptr); place && place->CheckPlaced())
        OnPlaceSolved(place, false);
    CheckAllPlaced();
}

void mgRotateItems::CheckAllPlaced()
{
    // The condition all_of is true for an empty list, so a panel without places must be excluded.
    if (!IsOver() && !m_places.empty() && std::ranges::all_of(m_places, &RotatePlace::IsSolved))
        Win();
}

// --- The profile ---

void mgRotateItems::SaveState()
{
    for (const RotatePlace& place : m_places) {
        SaveValue(place.GetNode()->GetName() + "_item", GetDigit(place.GetItem()));
        SaveValue(place.GetNode()->GetName() + "_placed", place.IsSolved() ? 1 : 0);
    }
    SaveSkipTimer();
}

mgRotateItems::SavedPlace mgRotateItems::GetSavedPlace(const std::string& place, const std::string& scope)
{
    const Profile& profile = Profile::Instance();
    return {profile.GetLocalInt(place + "_item", scope), profile.GetLocalInt(place + "_placed", scope) > 0};
}

// Works all or nothing: the attributes are changed only after every saved item was found and
// FitsPanel agreed. Otherwise Setup uses the start position that the attributes already hold.
void mgRotateItems::RestorePlaces()
{
    std::vector<Model*> items;
    for (const RotatePlace& place : m_places) {
        const int digit = GetSavedPlace(place.GetNode()->GetName(), GetScope()).item;
        const auto item = std::ranges::find(m_items, digit, GetDigit);
        if (item == m_items.end() && digit != GetDigit(nullptr))
            return;
        items.push_back(item != m_items.end() ? *item : nullptr);
    }
    if (!FitsPanel(items))
        return;
    for (std::size_t i = 0; i < m_places.size(); ++i) {
        Model* node = m_places[i].GetNode();
        node->SetAttributeString("InitialItem", items[i] ? items[i]->GetName().c_str() : "");
        // A solved place locks its item, so the saved mark only counts if the right item stands
        // there.
        if (GetSavedPlace(node->GetName(), GetScope()).solved && m_places[i].IsMeantFor(items[i]))
            node->SetAttributeInt("Placed", 1);
    }
}

// True if no item stands on two places, and no item from the panel's start position is missing.
bool mgRotateItems::FitsPanel(const std::vector<Model*>& items) const
{
    const auto isTwice = [&items](const Model* item) { return item && std::ranges::count(items, item) > 1; };
    // Reads the start position from the attributes, which RestorePlaces overwrites only
    // afterwards. If the panel starts with item_1 and item_2, the saved items 2, 1 and 3 fit, but
    // 1 alone doesn't.
    const auto isLost = [&](const RotatePlace& place) {
        const Model* item = FindItem(ReadText(place.GetNode(), "InitialItem").value_or(""));
        return item && !IsAmong(items, item);
    };
    return std::ranges::none_of(items, isTwice) && std::ranges::none_of(m_places, isLost);
}
