/*
 * Runs the figure lock of the front door as the level door_minigame. The table tells the framed
 * base which two items must be put in, which flag marks the puzzle as finished and which scene
 * comes next. A win sets the flags, starts a burning effect that locks input, and waits: the end
 * of that effect shows the node "gameover" and starts a timer, and the timer leaves the scene. The
 * arrangement of the figures is kept in the current player's string map, so it can be restored on
 * a later visit.
 */
#include "anim/AnimationManager.h"
#include "levels/gate/GateShared.h"
#include "minigames/tracks/mgHanoiAdvanced.h"
#include "puzzles/FramedPuzzle.h"
#include "shell/krUnique.h"

namespace {
// Both the effect's name and the name its end is reported under, so OnWin and OnAnimationComplete
// must use the same string.
constexpr char BURNING[] = "Main_Minigame Door_Gamever";
constexpr char FIGURE_MISSING[] = "$ID_HINT_GATE_DOORPUZZLE_DUMMY_MISSED";

const PuzzleTable TABLE = {
    .exitInReplay = true,
    .items = {{.name = "gate_dummy_holly",
               .added = {PuzzleFlag::Global, HOLLY_IN},
               .node = "dummy_1",
               .slot = "zone_place",
               .hint = FIGURE_MISSING},
              {.name = "gate_dummy_heather",
               .added = {PuzzleFlag::Global, HEATHER_IN},
               .node = "dummy_3",
               .slot = "zone_place",
               .hint = FIGURE_MISSING}},
    .piecesWaitForItems = true,
    .finished = {PuzzleFlag::Global, DOOR_SOLVED},
    .winSound = "Gate_Door_Burn",
    .quitTime = PuzzleTable::NEVER,
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "door_house",
};

// The lock of the front door. The player slides figures along grooves until each is in its place. Two of the
// figures must be found first.
class krGate_DoorPuzzle : public FramedPuzzle<mgHanoiAdvanced>
{
public:
    krGate_DoorPuzzle() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        for (Model* text : FindNodes("debug_text*"))
            Show(text, false);
        if (WinAgainIfFinished()) {
            ShowSolved();
        } else if (const PuzzleFlag greeted = {PuzzleFlag::Level, "gate_door_puzzle_launched"};
                   !greeted.IsSet(*this)) {
            greeted.Set(*this);
            SetTutorialText("$ID_HINT_GATE_DOORPUZZLE_START");
        }
    }

    void OnDragLift(TransformNode* node) override
    {
        FramedPuzzle::OnDragLift(node);
        // Whatever FindPiece doesn't know as a piece is lifted without the sliding sound.
        if (FindPiece(node))
            PlaySoundEffect("Gate_Figure_Slide");
    }

    void OnWin() override
    {
        // If the puzzle was skipped, the two figures count as inserted, too.
        SetValue(HOLLY_IN);
        SetValue(HEATHER_IN);
        FramedPuzzle::OnWin();
        const PaneObject* burning = StartLockingEffect(BURNING);
        // Without an effect or an animator for it, no end would be reported. The table's quitTime
        // is NEVER, so the scene would then stay open; calling the handler directly starts the
        // exit timer anyway.
        if (!burning || !AnimationManager::Instance().FindAnimator(burning))
            OnAnimationComplete(BURNING);
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        if (name != BURNING)
            return false;
        Show(FindNode("gameover"));
        SetTutorialText("$ID_HINT_GATE_DOORPUZZLE_BURN");
        SetTimer("Exit", 3);
        return true;
    }

    void OnTimer(const std::string& name) override
    {
        if (name == "Exit")
            ReturnFromPuzzle();
        else
            FramedPuzzle::OnTimer(name);
    }

protected:
    void OnItemInserted(const NeededItem& item, Model* target) override
    {
        FramedPuzzle::OnItemInserted(item, target);
        // With two items in the table, the hint follows the first figure and not the second.
        if (!m_items.AreAllIn())
            SetTutorialText("$ID_HINT_GATE_DOORPUZZLE_ONE_MISSED");
    }

    // Without a current player, the arrangement stays as the caller passed it.
    void LoadArrangement(Arrangement& arrangement) override
    {
        if (const krUnique* player = krUnique::Current())
            arrangement = player->GetStringMap();
    }

    void SaveArrangement(const Arrangement& arrangement) override
    {
        if (krUnique* player = krUnique::Current()) {
            player->SetStringMap(arrangement);
            Profile::Instance().Save();
        }
    }
};

const RegisterLevel<krGate_DoorPuzzle> registration("door_minigame", "Gate");
} // namespace
