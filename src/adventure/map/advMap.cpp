/*
 * Builds a chapter's map from several panels, shows the places within reach, and turns clicks into
 * travel or page turns. Show creates the map, and Open then adds the pages and the legend before
 * it sets up the zones and page buttons. The panels carry the map as their tag owner, which is how
 * Find gets from a node back to its map. UpdatePage renews the visited flags in the profile
 * through the shared route, and UpdateLocation reads these flags to decide which zones appear.
 */
#include "adventure/map/advMap.h"

#include "adventure/map/Route.h"
#include "adventure/scene/advAdventure.h"
#include "adventure/travel/advGameManager.h"
#include "app/Application.h"
#include "game/CheatNames.h"
#include "scene/NodeNames.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>
#include <memory>

namespace {
constexpr const char* LEGEND = "Map_Legend";

// Cuts off as many characters as "zone_" has, so "zone_attic" gives "attic". A null tail becomes
// an empty string, because a std::string can't be built from a null pointer.
std::string GetLocationName(const TransformNode& zone)
{
    const char* name = zone.GetNameTail(std::string_view("zone_").size());
    return name ? name : "";
}

// Does nothing if there is no such child, so a panel can leave out any of these parts.
void ShowPart(const TransformNode& whole, const char* name, bool visible)
{
    if (auto* part = whole.FindChild<Model>(name))
        part->SetVisible(visible);
}
} // namespace

advMap* advMap::Show(const std::string& chapter, int difficulty)
{
    // The unique_ptr deletes the map if Open fails. After a success it must let go, because the
    // first page then owns the map.
    auto map = std::make_unique<advMap>();
    return map->Open(chapter, difficulty) ? map.release() : nullptr;
}

// Starts with the node itself and climbs through its parents. The cast gives null for a missing
// owner and for an owner of another type, so both are passed over. A null node gives null.
advMap* advMap::Find(const TransformNode* node)
{
    for (; node; node = node->GetParent()) {
        if (auto* map = dynamic_cast<advMap*>(node->GetTagOwner()))
            return map;
    }
    return nullptr;
}

// --- Opening and closing ---

bool advMap::Open(const std::string& chapter, int difficulty)
{
    const GameLevel* level = GameManager::CurrentLevel();
    if (!level || level->IsBonusReplay())
        return false;
    PaneObject* first = PanelManager::Instance().CreatePanel("Map_" + chapter);
    if (!first)
        return false;
    m_chapter = chapter;
    m_pageIndex = 0;
    // OpenFurtherPages reads the last page in the list, so the first page must be in it by now.
    m_pages = {first};
    first->SetTagOwner(this);
    // From here on, the page owns the map. Open must not return false after this line, or Show
    // would delete a map that the page also deletes.
    first->SetCustomData(this);
    OpenFurtherPages();
    OpenLegend(difficulty);
    UpdatePage();
    UpdatePageButtons();
    return true;
}

void advMap::OpenFurtherPages()
{
    // Each page names the page after it in "Next". The chain ends at a page without this
    // attribute.
    while (m_pages.back()->HasStringAttribute("Next")) {
        PaneObject* page = PanelManager::Instance().AddPanel(m_pages.back()->GetAttributeString("Next"));
        // If the map already owns the panel, the pages form a ring. Stopping here keeps the loop
        // from running forever and the page from being listed twice.
        if (!page || page->GetTagOwner() == this)
            return;
        page->SetVisible(false);
        page->SetTagOwner(this);
        m_pages.emplace_back(page);
    }
}

void advMap::OpenLegend(int difficulty)
{
    PaneObject* legend = PanelManager::Instance().AddPanel(LEGEND);
    m_legend = legend;
    if (!legend)
        return;
    legend->SetTagOwner(this);
    m_nextButton = legend->FindChild<PanelControl>("Next");
    m_prevButton = legend->FindChild<PanelControl>("Prev");
    const bool expert = difficulty == GameManager::EXPERT;
    ShowPart(*legend, "Map_CasualText", !expert);
    ShowPart(*legend, "Map_ExpertText", expert);
    const bool wide = Application::Current()->IsWideScreen();
    ShowPart(*legend, "MockPad_normal", !wide);
    ShowPart(*legend, "MockPad_wide", wide);
}

void advMap::ClosePanel()
{
    // Close the other pages and the legend at once. If another map opened while this one is fading, it would
    // use the same legend, which is about to be destroyed.
    OnClose();
    if (GetPanel())
        GetPanel()->Close();
}

void advMap::OnClose()
{
    // Starts at 1, because the first page owns the map and ClosePanel closes it separately.
    for (std::size_t i = 1; i < m_pages.size(); ++i) {
        if (m_pages[i])
            m_pages[i]->Close();
    }
    if (m_legend)
        m_legend->Close();
}

// --- The places ---

void advMap::UpdatePage()
{
    const advAdventure* scene = advGameManager::Instance().GetTopAdventure();
    if (!scene || !GetPanel())
        return;
    const std::vector<Model*> zones = GetPanel()->FindChildren<Model>("zone_*", false);
    // Clear the flags before the route is built. The route sets them again only for places that it
    // contains, so a place that is no longer within reach disappears from the map.
    for (const Model* zone : zones)
        SetLocationVisited(m_chapter, GetLocationName(*zone), false);
    RefreshRoute(m_chapter, scene->GetLevelName());
    for (Model* zone : zones)
        UpdateLocation(zone);
}

void advMap::UpdateLocation(Model* zone)
{
    const advGameManager& manager = advGameManager::Instance();
    const std::string location = GetLocationName(*zone);
    const bool shown = IsLocationVisited(m_chapter, location) || manager.IsCheatActive(CHEAT_SOUND_LIST) ||
                       manager.IsCheatActive(CHEAT_WHOLE_MAP);
    zone->SetVisible(shown);
    // A hidden zone must not get as far as CheckLocation. Building a route marks its places as
    // visited, so the hidden place would appear at the next check of its flag.
    if (!shown)
        return;

    const LocationState state = CheckLocation(location);
    ShowPart(*zone, "Player", state.hasPlayer);
    ShowPart(*zone, "1_Glow2.tga", state.hasAction && manager.IsMapGlowEnabled());
}

advMap::LocationState advMap::CheckLocation(const std::string& location) const
{
    // Include searches: they are separate places, but have no button on the map.
    RouteList place;
    // Stays in the scene and its close-ups, and uses only exits that are open now.
    place.BuildRouteTree(m_chapter, location, NoTravel | ExecutableMovesOnly | CountOpenSearches);
    const GameLevel* level = advGameManager::Instance().GetCurrentLevel();
    // One place with something to do is enough: a scene with 0 executable actions and a close-up
    // with 1 gives true. In the same way, the player counts as being here while in one of the
    // close-ups.
    return {.hasAction = std::ranges::any_of(place.GetNodes(),
                                             [](const RouteNode& node) { return node.executable > 0; }),
            .hasPlayer = level && place.Find(level->GetLevelName())};
}

void advMap::OnZoneClick(PanelControl* control)
{
    advGameManager& manager = advGameManager::Instance();
    if (manager.IsInputBlocked())
        return;
    const std::string location = GetLocationName(*control);
    // Keep the map open if the place doesn't exist, because StartAdventure then ignores the request.
    if (m_legend && advGameManager::HasPlace(location, m_chapter)) {
        m_legend->PlayAnimation("fadeout", 0.15f);
        if (m_pages[m_pageIndex])
            m_pages[m_pageIndex]->PlayAnimation("fadeout", 0.15f);
    }
    manager.StartAdventure(location, m_chapter, true, false);
}

// --- The pages ---

void advMap::OnButtonClick(PanelControl* control)
{
    if (NameContains(*control, "Next"))
        NextPage();
    if (NameContains(*control, "Prev"))
        PrevPage();
}

void advMap::NextPage()
{
    // With 3 pages, index 1 turns to 2, and index 2 stays. Adding to the index avoids subtracting
    // from the size, which is unsigned.
    if (m_pageIndex + 1 < m_pages.size())
        TurnTo(m_pageIndex + 1, 0.3f);
}

void advMap::PrevPage()
{
    // The index is unsigned, so 0 - 1 would become a huge number instead of -1.
    if (m_pageIndex > 0)
        TurnTo(m_pageIndex - 1, -1);
}

void advMap::TurnTo(std::size_t index, float seconds)
{
    if (PaneObject* old = m_pages[m_pageIndex].Get()) {
        old->SetAnimationPaused(true, true);
        // Hide the page after the fade, because a transparent page would still take clicks.
        old->PlayAnimationThen("fadeout", seconds, Application::HideNode);
    }
    m_pageIndex = index;
    if (PaneObject* page = m_pages[index].Get()) {
        // The page was hidden when it was opened or after its last fade, so it must be visible
        // again before it fades in.
        page->SetVisible(true);
        page->SetAnimationPaused(false, true);
        page->PlayAnimation("fadein", seconds);
    }
    // Reads m_pageIndex, so it must come after the change of page.
    UpdatePageButtons();
}

// With 3 pages, the first shows only "Next", the second both buttons, and the last only "Prev". A
// map with one page shows neither.
void advMap::UpdatePageButtons()
{
    if (m_prevButton)
        m_prevButton->SetVisible(m_pageIndex > 0);
    if (m_nextButton)
        m_nextButton->SetVisible(m_pageIndex + 1 < m_pages.size());
}
