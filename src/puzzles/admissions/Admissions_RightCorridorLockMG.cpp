#include "minigames/PanelData.h"
#include "minigames/moving/mgPuzzleAdvanced.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/admissions/LoopSound.h"
#include "puzzles/admissions/RightCorridorSpringSet.h"

namespace {
// While the springs are missing, this is subtracted from the sort values of their nodes, which hides them
// behind the lock's plate.
constexpr int HIDING_SORT_OFFSET = 1000;
constexpr char HINT_NO_SPRINGS[] = "$ID_HINT_ADMISSIONS_RIGHT_CORRIDOR_LOCK_SPRING";
// The speed above which a slider makes a sound, in units per second.
constexpr float SCREW_THRESHOLD = 0.05f;
// Seconds for which the sound continues after the last movement.
constexpr float SCREW_PAUSE = 0.2f;

const PuzzleTable TABLE = {
    .items = {{.name = "Admissions_Springs",
               .added = {PuzzleFlag::Level, "Springs_Added"},
               .mirror = {PuzzleFlag::Chapter, "RightCorridorLock_Springs_Added"},
               .slot = "zone_springs_slots",
               .hint = HINT_NO_SPRINGS}},
    .piecesWaitForItems = true,
    .missingItemText = HINT_NO_SPRINGS,
    .finished = {PuzzleFlag::Chapter, "admissions_right_corridor_lock_mg_finished"},
    .winSound = "SectrtaryLock_MG_Open",
    .returnTo = "Right_Corridor",
};

float GetRightValue(const Model* slider)
{
    return static_cast<float>(slider->GetAttributeInt("RightValue")) / 100;
}

// A lock with sliders that hang between springs. When the player moves a slider, the sliders next to it move
// in the opposite direction.
class Admissions_RightCorridorLockMG : public FramedPuzzle<mgPuzzleAdvanced>
{
public:
    // Let only one finger drag. A second finger could hold a slider that is coupled to the first finger's
    // slider.
    Admissions_RightCorridorLockMG() : FramedPuzzle(TABLE) { SetMultiDrag(false); }

    bool Update(float time) override
    {
        if (!FramedPuzzle::Update(time))
            return false;
        for (RightCorridorSpringSet& springs : m_springs)
            springs.Update();
        UpdateLockSounds(time);
        return true;
    }

    void OnDragMove(TransformNode* node) override
    {
        FramedPuzzle::OnDragMove(node);
        if (!m_sliderDrag || node != m_sliderDrag->slider)
            return;
        const float y = GetY(m_sliderDrag->slider);
        const float step = y - std::exchange(m_sliderDrag->y, y);
        m_sliderDrag->way += step;
        for (Model* other : m_sliderDrag->coupled) {
            other->SetPosition(other->GetPosition() - math::vector2(0.0f, step));
            FollowPointerOnTrack(other, false);
        }
    }

    void OnWin() override
    {
        // If the puzzle is skipped, show the lock as if the player had solved it.
        if (!m_items.AreAllIn())
            ShiftRunners(HIDING_SORT_OFFSET);
        for (Model* slider : m_controllers)
            SetControllerValue(slider, GetRightValue(slider), false);
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        for (Model* slider : m_controllers)
            m_springs.emplace_back(*slider);
        if (!m_items.AreAllIn())
            ShiftRunners(-HIDING_SORT_OFFSET);
    }

    void OnItemInserted(const NeededItem& item, Model* target) override
    {
        ShiftRunners(HIDING_SORT_OFFSET);
        FramedPuzzle::OnItemInserted(item, target);
    }

    void OnControllerLifted(Model* slider) override
    {
        FramedPuzzle::OnControllerLifted(slider);
        // The drag may already have moved the slider off its track, so put it back.
        const float value = slider->GetAttributeFloat("Value");
        SetControllerValue(slider, value, false);
        m_sliderDrag = SliderDrag{slider, FindCoupledControllers(slider), GetY(slider), value};
        for (Model* other : m_sliderDrag->coupled)
            FramedPuzzle::OnControllerLifted(other);
    }

    // Ends the movement of the slider, and of the sliders that are coupled to it. Called at the end of every
    // drag, even if a pause has ended the drag.
    void SnapControllerToGrid(Model* slider) override
    {
        FramedPuzzle::SnapControllerToGrid(slider);
        if (!m_sliderDrag || slider != m_sliderDrag->slider)
            return;
        const std::optional<SliderDrag> drag = std::exchange(m_sliderDrag, std::nullopt);
        m_screwSound.Stop();
        for (Model* other : drag->coupled)
            FramedPuzzle::SnapControllerToGrid(other);
    }

    void OnClose() override
    {
        m_screwSound.Stop();
        FramedPuzzle::OnClose();
    }

private:
    // The slider that is being dragged.
    struct SliderDrag {
        Model* slider;
        std::vector<Model*> coupled;
        // The slider's y at the last OnDragMove.
        float y;
        // The slider's value in the last frame, and the distance that the slider has moved since then.
        float value;
        float way = 0;
        // Seconds until the sound ends, unless the slider moves again.
        float soundLeft = -1;
    };

    // Adds `sort` to the sort values of the springs that the player inserts: those of the two inner sliders.
    // The outer sliders, 1 and 4, already have their springs.
    void ShiftRunners(int sort)
    {
        for (Model* runner : FindNodes("spring_runner*")) {
            if (!NameContains(*runner, "runner1") && !NameContains(*runner, "runner4"))
                runner->AddSort(sort, false);
        }
    }

    std::vector<Model*> FindCoupledControllers(const Model* slider) const
    {
        std::vector<Model*> coupled;
        for (const char* attribute : {"NearController1", "NearController2"}) {
            const std::optional<std::string> name = ReadText(slider, attribute);
            if (Model* other = name ? FindNode(*name) : nullptr; other != slider && IsController(other))
                coupled.push_back(other);
            else if (name)
                ReportMistake(slider, "is coupled to " + *name +
                                          ", which isn't another slider and doesn't move with it");
        }
        return coupled;
    }

    float GetY(const Model* slider) const
    {
        return std::ranges::find(m_springs, slider, &RightCorridorSpringSet::GetController)->GetControllerY();
    }

    void UpdateLockSounds(float time)
    {
        if (!m_sliderDrag)
            return;
        // During a slow drag, the slider doesn't move in every frame. Don't interrupt the sound for such a
        // short pause.
        const float way = std::abs(std::exchange(m_sliderDrag->way, 0.0f));
        if (time > 0 && way / time > SCREW_THRESHOLD) {
            m_sliderDrag->soundLeft = SCREW_PAUSE;
            m_screwSound.Start();
        } else if (CountDown(m_sliderDrag->soundLeft, time)) {
            m_screwSound.Stop();
        }

        // Play a click when the slider passes its right position. A player who listens closely can find the
        // position by this sound.
        const float right = GetRightValue(m_sliderDrag->slider);
        const float value = m_sliderDrag->slider->GetAttributeFloat("Value");
        const float old = std::exchange(m_sliderDrag->value, value);
        if ((old < right && right <= value) || (value <= right && right < old))
            PlaySoundEffect("SectrtaryLock_MG_Click");
    }

    std::vector<RightCorridorSpringSet> m_springs;
    std::optional<SliderDrag> m_sliderDrag;
    LoopSound m_screwSound{"SectrtaryLock_MG_Screw"};
};

const RegisterLevel<Admissions_RightCorridorLockMG> registration("RightCorridorLockMG", "Admissions");
} // namespace
