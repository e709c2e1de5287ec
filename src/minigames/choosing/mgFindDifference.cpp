/*
 * Runs a board of pictures stage by stage. InitBoard collects the stages, then either restores the
 * saved one or shows the first. A click on a zone hides it together with its partner of the same
 * name, saves, and moves to the next stage once no zone is left. Visibility is the only record of
 * a find in memory, so counting, saving and the end of a stage all depend on it.
 */
#include "minigames/choosing/mgFindDifference.h"

#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

namespace {
constexpr const char* STAGE_KEY = "mgFindDifference_Stage";

std::string GetZoneKey(int index)
{
    return "mgFindDifference_zone" + std::to_string(index);
}
} // namespace

// --- Opening ---

void mgFindDifference::InitBoard()
{
    m_stages = RequireNodes("Stage*");
    for (Model* stage : m_stages) {
        stage->SetVisible(false);
        const std::vector<Model*> zones = FindZonesOf(stage);
        if (zones.empty())
            ReportMistake(stage, "has no click_zone*: there is nothing to find in it");
        for (const Model* zone : zones) {
            if (std::ranges::count(zones, zone->GetName(), &Model::GetName) != 2)
                ReportMistake(zone, "doesn't appear exactly twice in " + stage->GetName() +
                                        ": this stage never ends");
        }
    }
    if (RestoreState())
        CheckWin();
    else
        NextStage(false);
}

std::vector<Model*> mgFindDifference::FindZonesOf(const Model* stage)
{
    return stage->FindChildren<Model>("click_zone*");
}

void mgFindDifference::NextStage(bool)
{
    // Empty the list even if no stage follows: CheckWin needs both an empty list and an index past
    // the last stage.
    for (Model* zone : std::exchange(m_stageZones, {}))
        RemoveZone(zone);
    const auto index = static_cast<std::size_t>(m_stageIndex);
    if (index >= m_stages.size())
        return;
    if (index > 0)
        m_stages[index - 1]->SetVisible(false);
    m_stages[index]->SetVisible(true);
    m_stageZones = FindZonesOf(m_stages[index]);
    for (Model* zone : m_stageZones) {
        // Make the zone almost transparent instead of hiding it, because a hidden zone counts as found.
        Tint(zone, 0x01FFFFFF);
        AddZone(zone);
    }
    ++m_stageIndex;
}

// --- Playing ---

bool mgFindDifference::OnZoneClick(Model* zone, int)
{
    Model* partner = FindPartner(zone);
    if (!partner || IsFound(zone) || IsOver())
        return true;
    MarkFound(zone);
    MarkFound(partner);
    OnDifferenceFound(zone, partner);
    if (IsClosed())
        return true;
    SaveState();
    if (IsStageDone()) {
        NextStage(false);
        CheckWin();
    }
    return true;
}

Model* mgFindDifference::FindPartner(const Model* zone) const
{
    const auto found = std::ranges::find_if(m_stageZones, [zone](const Model* other) {
        return other != zone && other->GetName() == zone->GetName();
    });
    return found != m_stageZones.end() ? *found : nullptr;
}

void mgFindDifference::MarkFound(Model* zone)
{
    RemoveZone(zone);
    zone->SetVisible(false);
}

int mgFindDifference::CountRemainingPairs() const
{
    return static_cast<int>(std::ranges::count(m_stageZones, false, IsFound) / 2);
}

bool mgFindDifference::IsStageDone() const
{
    return std::ranges::all_of(m_stageZones, IsFound);
}

void mgFindDifference::CheckWin()
{
    if (m_stageZones.empty() && m_stageIndex >= static_cast<int>(m_stages.size()))
        Win();
}

// --- The profile ---

void mgFindDifference::SaveState()
{
    if (m_stageZones.empty())
        return;
    // m_stageIndex is already one past the shown stage. While the first stage is shown it is 1,
    // and 0 is saved.
    SaveValue(STAGE_KEY, m_stageIndex - 1);
    int index = 0;
    for (const Model* zone : m_stageZones)
        SaveValue(GetZoneKey(index++), IsFound(zone) ? 0 : 1);
}

bool mgFindDifference::RestoreState()
{
    const int stage = LoadValue(STAGE_KEY);
    const bool fits = stage >= 0 && stage < static_cast<int>(m_stages.size());
    m_stageIndex = fits ? stage : 0;
    if (!fits)
        return false;
    NextStage(true);
    // The keys are numbered by position in m_stageZones, so a stored value only fits its zone if
    // FindZonesOf returns the same order each time.
    const auto wasFound = [this](const Model* zone) {
        return zone && LoadValue(GetZoneKey(IndexOf(m_stageZones, zone))) == 0;
    };
    for (Model* zone : m_stageZones) {
        // Both zones must be stored as found. With only one of them hidden, CountRemainingPairs
        // would round the half pair down to none.
        if (wasFound(zone) && wasFound(FindPartner(zone)))
            MarkFound(zone);
    }
    // OnZoneClick saves before it moves on, so the profile can hold a stage with all its zones
    // found. Move on here. After the last stage this empties m_stageZones, and CheckWin in
    // InitBoard then wins.
    if (IsStageDone())
        NextStage(true);
    return true;
}
