#include "minigames/choosing/mgRepeatSequence.h"
#include "puzzles/DigitSprite.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/mothers/MothersShared.h"
#include "puzzles/mothers/TimedSteps.h"
#include "ui/PanelManager.h"

namespace {
constexpr char KEYHOLE[] = "zone_box";
constexpr char KEY[] = "bg_key";
constexpr char INSTRUCTIONS[] = "instruction_bar";
constexpr char HINT_NO_KEY[] = "$ID_HINT_MOTHERS_MUSIC_BOX_KEY";

// In seconds. The first four are the lengths of the animation panels.
constexpr float KEY_TURN_TIME = 2;
constexpr float GET_UP_TIME = 0.4f;
constexpr float TURN_TIME = 0.9f;
constexpr float POSE_TIME = 0.3f;
constexpr float FADE_TIME = 0.2f;

// The sprite that the level indicator shows after the last melody.
constexpr int INDICATOR_END = 10;

struct Knight {
    std::string colour;
    const char* note;
    const char* lying;
    const char* posing;

    std::string GetNode() const { return "item_" + colour; }
    std::string GetAnimation(const char* move) const { return "Knight " + colour + " " + move; }
};
const Knight KNIGHTS[] = {
    {"Blue", "mb_melody1_1", "begin_blue", "end_blue"},
    {"Red", "mb_melody1_2", "begin_red", "end_red"},
    {"Green", "mb_melody1_3", "begin_green", "end_green"},
    {"Orange", "mb_melody1_4", "begin_orange", "end_orange"},
};

const PuzzleTable TABLE = {
    .items = {{.name = "Mothers_MusicBoxKey",
               .added = {PuzzleFlag::Level, "box_opened"},
               .mirror = {PuzzleFlag::Chapter, "Music_box_opened"},
               .slot = KEYHOLE,
               .hint = HINT_NO_KEY,
               .target = "zone_box*",
               .sound = "MusicBox_Key_insert"}},
    .cheatAllowsSkip = true,
    .missingItemText = HINT_NO_KEY,
    .itemsAtHandText = "$ID_HINT_MOTHERS_MUSIC_BOX_AT_HAND",
    .finished = MUSIC_BOX_FINISHED,
    .returnTo = "Grandmother",
};

// Grandmother's music box. The key wakes four knights, who dance three melodies, each a note longer than the
// one before. Each movement is a panel with an animation. While the animation plays, the panel replaces the
// node of the knight or of the key.
class mgMothers_MusicBox : public FramedPuzzle<mgRepeatSequence>
{
public:
    mgMothers_MusicBox() : FramedPuzzle(TABLE) { m_showInterval = TURN_TIME + 0.1f; }

    void UpdateTimers(float time) override
    {
        m_steps.Update(time);
        if (CountDown(m_turnTime, time))
            OnKnightTurnEnd();
        FramedPuzzle::UpdateTimers(time);
    }

    // Once the box has been wound up, a click on its key plays the melody again.
    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone != m_woundKey)
            return FramedPuzzle::OnZoneClick(zone, touch);
        if (m_state == State::Waiting)
            StartTurn();
        return true;
    }

    void OnWin() override
    {
        m_state = State::Idle;
        FramedPuzzle::OnWin();
        if (m_bKnightsUp)
            SetTimer(PuzzleNavigation::QUIT_TIMER, SchedulePoses() + TABLE.quitTime);
        else
            ShowSolved();
        ShowLevelIndicator(INDICATOR_END);
    }

protected:
    bool HasControlAt(math::vector2 point) override
    {
        return FramedPuzzle::HasControlAt(point) || (m_woundKey && m_woundKey->HitTest(point));
    }

    void InitBoard() override
    {
        const int difficulty = GameManager::Current()->GetGameDifficulty();
        m_startLength = difficulty == GameManager::CASUAL ? 2 : difficulty == GameManager::EXPERT ? 5 : 3;
        m_sequenceLength = m_startLength;
        FramedPuzzle::InitBoard();
        SetBoxClosed(!m_items.AreAllIn());
        if (m_items.AreAllIn())
            ScheduleGetUp();
    }

    void OnItemInserted(const NeededItem&, Model*) override
    {
        RemoveDropZone(FindNode(KEYHOLE));
        // Hide the instruction again: the player can't do anything until the knights stand.
        StopAndShow(FindNode(INSTRUCTIONS), false);
        ShowNodes("bg_key*", true, FADE_TIME);
        m_steps.Plan(0.5f, [this] {
            StartAnimPanel(KEY, "Music Box Key");
            PlaySoundEffect("MusicBox_MusicBoxKey_Rotate");
        });
        m_steps.Plan(KEY_TURN_TIME + 0.5f, [this] { EndAnimPanel(KEY, "Music Box Key"); });
        m_steps.Plan(KEY_TURN_TIME + 0.8f, [this] {
            SetBoxClosed(false);
            ScheduleGetUp();
        });
    }

    void Reset() override
    {
        if (!m_bKnightsUp)
            return;
        ShowLevelIndicator(m_sequenceLength);
        FramedPuzzle::Reset();
    }

    // Ignores a press on the knight that is dancing. It is probably the second press of a double click, and
    // would count as a mistake, because no knight dances twice in a row.
    void OnItemPressed(int index) override
    {
        if (mgRepeatSequence::m_items[static_cast<std::size_t>(index)] != m_turnItem)
            FramedPuzzle::OnItemPressed(index);
    }

    void ShowItem(Model* knight) override
    {
        PlayKnightTurn(knight);
        const char* note = KNIGHTS[0].note;
        for (const Knight& each : KNIGHTS) {
            if (NameContains(*knight, each.colour))
                note = each.note;
        }
        PlaySoundEffect(note);
    }

    void OnWrongItem(Model*) override { ShowTutorialText("$ID_HINT_MOTHERS_MUSIC_BOX_WRONG"); }

    void OnSequenceComplete() override
    {
        if (m_sequenceLength >= GetLastLength()) {
            FramedPuzzle::OnSequenceComplete();
            return;
        }
        ++m_sequenceLength;
        m_stage = 1;
        Reset();
    }

private:
    int GetLastLength() const { return m_startLength + 2; }

    // --- The box opens ---

    void SetBoxClosed(bool closed)
    {
        ShowNodes("end_*", false);
        ShowNodes("item_*", false);
        ShowNodes("bg_cover_close", closed);
        ShowNodes("bg_cover_open*", !closed, closed ? 0 : FADE_TIME);
        ShowNodes("bg_key*", !closed);
    }

    // Plans how the knights get up. Each knight begins when the one before is halfway up.
    void ScheduleGetUp()
    {
        float start = 0.2f;
        for (const Knight& knight : KNIGHTS) {
            const std::string animation = knight.GetAnimation("Get Up");
            m_steps.Plan(start, [this, &knight, animation] { StartAnimPanel(knight.lying, animation); });
            m_steps.Plan(start + GET_UP_TIME, [this, &knight, animation] {
                EndAnimPanel(knight.GetNode(), animation);
                if (&knight == std::end(KNIGHTS) - 1 && !IsWon())
                    BeginMelodies();
            });
            start += GET_UP_TIME / 2;
        }
        SetInputLocked(true);
    }

    void BeginMelodies()
    {
        m_bKnightsUp = true;
        SetInputLocked(false);
        m_woundKey = FindNode(KEY);
        AddZone(m_woundKey);
        Reset();
        if (Model* instructions = FindNode(INSTRUCTIONS); instructions && !instructions->IsVisible())
            FadeIn(instructions, FADE_TIME);
    }

    // --- The knights dance ---

    void PlayKnightTurn(Model* knight)
    {
        OnKnightTurnEnd();
        m_turnItem = knight;
        m_turnTime = TURN_TIME;
        StartAnimPanel(knight->GetName(), GetTurnAnimation());
    }

    void OnKnightTurnEnd()
    {
        if (!m_turnItem)
            return;
        EndAnimPanel(m_turnItem->GetName(), GetTurnAnimation());
        m_turnItem = nullptr;
    }

    std::string GetTurnAnimation() const { return "Knight " + GetItemKey(m_turnItem) + " Turn"; }

    // Plans the knights' final poses. Returns the seconds until all of them stand still.
    float SchedulePoses()
    {
        float start = 1;
        float end = start;
        for (const Knight& knight : KNIGHTS) {
            const std::string animation = knight.GetAnimation("Pose");
            end = start + POSE_TIME;
            m_steps.Plan(start, [this, &knight, animation] { StartAnimPanel(knight.GetNode(), animation); });
            m_steps.Plan(end, [this, &knight, animation] { EndAnimPanel(knight.posing, animation); });
            start += POSE_TIME / 2;
        }
        return end;
    }

    // Opens the box at once, with the knights in their final poses. Called if the puzzle is skipped before
    // the knights stand.
    void ShowSolved()
    {
        m_steps.DropAll();
        EndAnimPanel(KEY, "Music Box Key");
        SetBoxClosed(false);
        for (const Knight& knight : KNIGHTS) {
            ShowNodes(knight.lying, false);
            EndAnimPanel(knight.posing, knight.GetAnimation("Get Up"));
        }
    }

    // --- Panels ---

    static std::string GetPanelName(const std::string& animation)
    {
        return "Main_Mothers_Music Box_Mothers_Music Box_" + animation;
    }

    PaneObject* OpenOnBoard(const std::string& name)
    {
        PaneObject* panel = GetGamePanel() ? PanelManager::Instance().AddPanel(name) : nullptr;
        if (panel)
            panel->AttachTo(GetGamePanel());
        return panel;
    }

    void StartAnimPanel(const std::string& node, const std::string& animation)
    {
        ShowNodes(node, false);
        OpenOnBoard(GetPanelName(animation));
    }

    void EndAnimPanel(const std::string& node, const std::string& animation)
    {
        ShowNodes(node, true);
        if (PaneObject* panel = PanelManager::Instance().FindPanel(GetPanelName(animation).c_str()))
            panel->Close();
    }

    // Shows the length of the melody. The previous length fades out, and the new one fades in.
    void ShowLevelIndicator(int length)
    {
        const bool wasOpen = static_cast<bool>(m_digitPanel);
        if (!wasOpen)
            m_digitPanel = OpenOnBoard("Main_Mothers_Music Box_digit");
        if (!m_digitPanel)
            return;
        SelectSprite(m_digitPanel->FindChild<Model>("2_lock_close.png"),
                     length > m_startLength ? length - 1 : 0);
        SelectSprite(m_digitPanel->FindChild<Model>("3_1.png"),
                     length > GetLastLength() ? INDICATOR_END : length);
        if (wasOpen)
            m_digitPanel->FadeIn(0);
    }

    static void SelectSprite(const Model* model, int sort) { ShowDigitSprite(sort, model); }

    TimedSteps m_steps;
    int m_startLength = 3;
    bool m_bKnightsUp = false;
    // The key that the player can click to hear the melody again. Null until the first melody begins.
    Model* m_woundKey = nullptr;
    // The knight that is dancing. Its node is hidden while the animation panel plays.
    Model* m_turnItem = nullptr;
    float m_turnTime = -1;
    ref<PaneObject> m_digitPanel;
};

const RegisterLevel<mgMothers_MusicBox> registration("MusicBox", "Mothers");
} // namespace
