#include "game/CheatNames.h"
#include "minigames/choosing/mgFindDifference.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/admissions/AdmissionsShared.h"
#include "scene/sprites/SpriteAnim.h"
#include "ui/PanelManager.h"

#include <set>

namespace {
constexpr char ENDING[] = "CameraEnding";
constexpr char ANALYSIS_TIMER[] = "SetCaption";
constexpr char VERDICT_TIMER[] = "ChangeCaption";
constexpr char STAGE_TIMER[] = "NextStage";

const PuzzleTable TABLE = {
    .kind = PuzzleTable::Computer,
    .squashed = false,
    .exitInReplay = true,
    .finished = {PuzzleFlag::Chapter, "admissions_camera_mg_finished"},
    .quitTime = 1,
    .returnTo = "Computer",
};

// Returns the name of the panel with the clip for the difference at this zone. Empty if there is no clip.
// `stage` is 1 for the first pair of pictures.
std::string GetClipName(int stage, const std::string& zone)
{
    constexpr int cameras = 5;
    constexpr int clipsOfFirst[] = {5, 6, 9, 4, 7, 8, 3, 1, 2};
    for (int number = 1; stage <= cameras && number <= std::ssize(clipsOfFirst); ++number) {
        if (zone == "click_zone_" + std::to_string(number))
            return FormatString("Main_Admissions_Minigame_Camera%d_%d", stage,
                                stage == 1 ? clipsOfFirst[number - 1] : number);
    }
    return {};
}

// Pairs of pictures from the cameras, in which the player finds the differences. After the last pair, the
// ending appears: the last picture of the tape. A click on this picture wins the puzzle.
class mgAdmissions_CameraMG : public FramedPuzzle<mgFindDifference>
{
public:
    mgAdmissions_CameraMG() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!NameContains(*zone, ENDING))
            return FramedPuzzle::OnZoneClick(zone, touch);
        RemoveZone(zone);
        FadeOut(zone, 0.5f);
        PlaySoundEffect("Find_item_B1");
        Win();
        return true;
    }

    void OnTimer(const std::string& name) override
    {
        if (name == ANALYSIS_TIMER) {
            ShowCaption("$ID_ANALYSING_DIFFERENCES");
            PlaySoundEffect("Computer_ComputerOnActions");
        } else if (name == VERDICT_TIMER) {
            ShowCaption(m_stageIndex < std::ssize(m_stages) ? "$ID_NO_MATCHES_FOUND" : "$ID_MATCHES_FOUND");
        } else if (name == STAGE_TIMER) {
            ShowNextStage(false);
        } else {
            FramedPuzzle::OnTimer(name);
        }
    }

    // Once the ending is shown, there is nothing left to skip: the player only has to click it.
    bool CanSkip() const override { return !m_endingShown && FramedPuzzle::CanSkip(); }

    // Skips only to the ending, because the player has to see it.
    bool Skip() override
    {
        if (IsWon() || m_endingShown)
            return false;
        for (const char* timer : {ANALYSIS_TIMER, VERDICT_TIMER, STAGE_TIMER})
            SetTimer(timer, -1);
        HideCaption();
        ShowEnding();
        return true;
    }

    void OnWin() override
    {
        BASEMENT_CODE_FOUND.Set(*this);
        FramedPuzzle::OnWin();
    }

protected:
    // False while the computer analyses a pair whose differences are all found.
    bool HasMoves() const override { return m_endingShown || CountRemainingPairs() > 0; }

    void InitBoard() override
    {
        Show(RequireNode(ENDING), false);
        FramedPuzzle::InitBoard();
    }

    bool RestoreState() override
    {
        if (!FramedPuzzle::RestoreState())
            return false;
        std::set<std::string> shown;
        for (const Model* zone : m_stageZones) {
            if (IsFound(zone) && shown.insert(zone->GetName()).second)
                ShowClip(*zone, true);
        }
        UpdateProgressText();
        return true;
    }

    void NextStage(bool restoring) override
    {
        if (restoring || m_stageIndex < 1) {
            ShowNextStage(restoring);
            return;
        }
        SetTimer(ANALYSIS_TIMER, 1);
        SetTimer(VERDICT_TIMER, 2.5f);
        SetTimer(STAGE_TIMER, 3.5f);
    }

    void OnDifferenceFound(Model* zone, Model*) override
    {
        if (ShowClip(*zone, false))
            PlaySoundEffect("Camera_Ok");
        UpdateProgressText();
    }

private:
    void ShowNextStage(bool restoring)
    {
        FramedPuzzle::NextStage(restoring);
        if (m_stageZones.empty()) {
            ShowEnding();
            return;
        }
        UpdateProgressText();
        HideCaption();
        for (const ref<PaneObject>& clip : std::exchange(m_clips, {})) {
            if (clip)
                clip->Close();
        }
    }

    void ShowEnding()
    {
        m_endingShown = true;
        for (Model* zone : m_stageZones)
            RemoveZone(zone);
        // Save the last stage with all its differences found, so that the next visit also shows the ending.
        m_stageIndex = static_cast<int>(m_stages.size());
        m_stageZones = m_stages.empty() ? std::vector<Model*>() : FindZonesOf(m_stages.back());
        for (Model* zone : m_stageZones)
            zone->SetVisible(false);
        SaveState();
        UpdateProgressText();
        m_navigation.ShowInstruction(false);

        Model* ending = FindNode(ENDING);
        if (!ending) {
            Win();
            return;
        }
        ending->SetVisible(true);
        AddZone(ending);
        if (krGameManager::Instance().IsCheatActive(CHEAT_AUTO_PLAY))
            OnZoneClick(ending, -1);
    }

    // Plays the clip for the difference at this zone, in the picture that contains the zone. If atItsEnd is
    // set, only shows the last frame of the clip. Returns false if there is no clip.
    bool ShowClip(const Model& zone, bool atItsEnd)
    {
        constexpr int abovePicture = 5;
        const std::string name = GetClipName(m_stageIndex, zone.GetName());
        PaneObject* clip = name.empty() ? nullptr : PanelManager::Instance().CreatePanel(name);
        if (!clip)
            return false;
        clip->AttachTo(zone.GetParent());
        m_clips.emplace_back(clip);
        for (Model* model : clip->FindChildren<Model>("*")) {
            model->SetSpriteAnimsMode(true, false);
            for (SpriteAnim* frames : model->CollectSpriteAnims()) {
                frames->SetSort(abovePicture);
                if (atItsEnd) {
                    frames->SetPlaying(false);
                    frames->SetFrame(frames->GetFrameCount() - 1);
                }
            }
        }
        return true;
    }

    void UpdateProgressText()
    {
        if (Model* progress = FindNode("Progress_txt"))
            progress->SetTextW(PanelManager::Instance().GetTextExpanded("ID_FIND_COUNT_DIFFERENCES") + u": " +
                               NarrowToWide(std::to_string(CountRemainingPairs())));
    }

    void ShowCaption(const char* text)
    {
        if (Model* caption = FindNode("Caption")) {
            caption->SetVisible(true);
            caption->SetText(text);
        }
    }

    void HideCaption() { Show(FindNode("Caption"), false); }

    // The clips of the current stage.
    std::vector<ref<PaneObject>> m_clips;
    bool m_endingShown = false;
};

const RegisterLevel<mgAdmissions_CameraMG> registration("CameraMG", "Admissions");
} // namespace
