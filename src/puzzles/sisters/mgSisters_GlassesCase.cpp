#include "core/math/Scalar.h"
#include "game/CheatNames.h"
#include "minigames/PanelData.h"
#include "minigames/turning/mgRotateParts.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/sisters/SistersShared.h"
#include "scene/particles/ParticleManager.h"
#include "shell/diary/krDiary.h"

namespace {
constexpr char ARM[] = "item_elbow_r";
constexpr PuzzleFlag GLASSES_RELEASED = {PuzzleFlag::Global, "sisters_glass"};

const PuzzleTable TABLE = {
    .items = {{.name = "sisters_figurine_hand",
               .added = {PuzzleFlag::Chapter, "GlassesCase_Hand_Added"},
               .node = ARM,
               .sound = "GlassesCasePutHand"}},
    .clue = CLUE_POSE,
    .finished = {PuzzleFlag::Global, "sisters_glasse_case_finished"},
    .lockTime = 3,
    .returnTo = "kitchen",
};

// The jointed figure of a dancer on the lid of the spectacle case. The player can move the figure once it is
// complete and the player has found out its right pose.
class mgSisters_GlassesCase : public FramedPuzzle<mgRotateParts>
{
public:
    mgSisters_GlassesCase() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        if (!m_items.AreAllIn() && krGameManager::Instance().IsCheatActive(CHEAT_ADD_ITEMS))
            HATCHING_FINISHED.Set(*this);
        if (IsOver())
            return;
        if (Model* instruction = FindNode("instruction_bar"); instruction && !IsPoseKnown())
            instruction->SetText("$ID_PUZZLE_SISTERS_DANCER_UNKNOWN");
    }

    bool CanSkip() const override { return FramedPuzzle::CanSkip() && IsPoseKnown(); }

    void OnWin() override
    {
        // If the puzzle is skipped, show the complete figure in the right pose.
        for (Model* part : FindNodes("item_*")) {
            part->SetVisible(true);
            if (const std::optional<int> angle = ReadInt(part, "TargetAngle"))
                part->SetRotation(DegToRad(static_cast<float>(*angle)));
            // The lid only opens a moment later. This effect shows at once that the pose is right.
            ParticleManager::Instance().CreateEmitter(part, "HO_find_item", 0, 0);
        }
        GLASSES_RELEASED.Set(*this);
        krDiary::DeactivatePage(GetChapter(), CLUE_POSE, krDiary::CLUES);
        FramedPuzzle::OnWin();
    }

protected:
    bool ShowMissingItemText() override
    {
        const bool isWhole = m_items.AreAllIn();
        if (isWhole && IsPoseKnown())
            return false;
        ShowTutorialText(isWhole ? "$ID_HINT_SISTERS_GLASSES_CASE_BLOCKED"
                                 : "$ID_HINT_SISTERS_GLASSES_CASE_ITEM_MISSING");
        return true;
    }

    bool CanRotate(Model*) override { return !ShowMissingItemText(); }

    bool HasMoves() const override { return FramedPuzzle::HasMoves() && IsPoseKnown(); }

    bool CannotMoveYet(const Model* piece) const override
    {
        return !HasMoves() && IsAmong(mgRotateParts::m_items, piece);
    }

    void OnRotationStarted(Model* part) override
    {
        PlaySoundEffect("Sisters_placing_moving_lady");
        FramedPuzzle::OnRotationStarted(part);
    }

private:
    bool IsPoseKnown() const { return IsBonusReplay() || HATCHING_FINISHED.IsSet(*this); }
};

const RegisterLevel<mgSisters_GlassesCase> registration("GlassesCase", "Sisters");
} // namespace
