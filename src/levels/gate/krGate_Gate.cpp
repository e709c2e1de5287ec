/*
 * Runs the gate scene as a chain of flags: tearing off the last board sets BOARDS_OFF, which
 * together with PIECES_FOUND makes the padlock usable, and the key then sets GATE_OPEN. An action
 * is split in two, with PlayActionVisual changing the picture and ExecuteAction storing the flags.
 * Init rebuilds the picture from those flags through SyncState, so the two must agree. A falling
 * board is remembered in m_pendingBoard until its animation ends.
 */
#include "adventure/scene/HOStage.h"
#include "audio/SoundManager.h"
#include "levels/gate/GateShared.h"
#include "shell/diary/krDiary.h"
#include "shell/story/krGameManager.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

namespace {
constexpr char GATE_OPEN[] = "Gate_gates_opened";
// The value is 1 once the player has found all pieces of the mailbox's jigsaw, and 2 once this scene has
// faded out the picture of the pieces.
constexpr char PIECES_FOUND[] = "gate_HO_finished";
constexpr char BOARD_ZONES[] = "zone_board*";
constexpr char LOCK[] = "zone_gate_lock";
constexpr int CLUE_PAGE = 0;

// A board's action bears the name of its zone, so this test fits both.
bool IsBoard(const std::string& action)
{
    return action.find("zone_board") != std::string::npos;
}

// The gate, with boards to tear off, and a padlock whose key is in the mailbox.
class krGate_Gate : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        SyncState();
        AddForestSounds(*this);
    }

    void LoadState() override
    {
        krAdventure::LoadState();
        if (Profile::Instance().GetGlobalInt(PIECES_FOUND) != 1)
            return;
        Profile::Instance().ReleaseLocks();
        // Moving on from 1 makes the fade happen once; on later visits SyncState hides the picture
        // at once.
        SetValue(PIECES_FOUND, 2);
        FadeOut(FindObject("gate_puzzlepieces"));
    }

    void CreateActions() override
    {
        const auto boards = PanelManager::Instance().FindControlDescriptors("Gate_gate", BOARD_ZONES);
        // CountBoard compares against this number. Were it still 0, the first board would already
        // count as the last, because 1 < 0 is false.
        m_boardCount = static_cast<int>(boards.size());
        for (const auto& board : boards) {
            // The zone's name doubles as the action's name. CountBoard stores the flag under it
            // and SyncState reads that flag through the zone, so the two names must stay equal.
            AddZoneAction(CreateItemAction(board->name, board->name, "gate_crowbar", "$ID_HINT_GATE_BOARDUP",
                                           3, true, true));
        }
        AddZoneAction(CreateItemAction(LOCK, LOCK, "gate_gate_key", "$ID_HINT_GATE_GATELOCK", 1, true, true));
        AddZoneAction(
            CreateItemHintAction("BruteForce", LOCK, "gate_crowbar", "$ID_HINT_GATE_CROWBAR_MAILBOX"));
        AddZoneAction(
            CreateHintAction("zone_hint_boarddown", "zone_hint_boarddown", "$ID_HINT_GATE_BOARDDOWN"));
        AddLocationAction(CreateAction("ActivateDiaryPage", "", true, false))->SetAutoRun(false);
    }

    bool ActivateZone(Model* zone, Model* item, int touch) override
    {
        // Ignore clicks on items until all boards are off. PickUpItem ignores them too, but by then, the
        // item's action would count as done.
        const bool tooEarly =
            zone && zone->GetName().find("item_") != std::string::npos && !IsSet(BOARDS_OFF);
        return !tooEarly && krAdventure::ActivateZone(zone, item, touch);
    }

    void PickUpItem(Model* node) override
    {
        if (IsSet(BOARDS_OFF))
            krAdventure::PickUpItem(node);
    }

    bool IsActionAvailable(const std::string& name) override
    {
        // Both actions share the padlock's zone and are offered only between the finding of the
        // pieces and the opening of the gate.
        if (name == LOCK || name == "BruteForce")
            return IsSet(BOARDS_OFF) && IsSet(PIECES_FOUND) && !IsSet(GATE_OPEN);
        if (name == "zone_hint_boarddown")
            return IsSet(BOARDS_OFF);
        return IsBoard(name) || name == "ActivateDiaryPage" || krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        if (IsBoard(name)) {
            // The picture of the fallen board appears when the animation ends, in
            // OnAnimationComplete, so the zone must be remembered beyond this call.
            m_pendingBoard = FindObject(name);
            Show(FindPictureOf(m_pendingBoard.Get(), "board_up"), false);
            const char* fall = m_pendingBoard ? m_pendingBoard->GetAttributeString("animation") : nullptr;
            // A board with no animation, or one whose effect doesn't start, gets its fallen
            // picture at once, as no end would be reported.
            if (!fall || !StartLockingEffect(fall))
                ShowFallenBoard();
        } else if (name == LOCK) {
            FadeOut(FindObject("bg_gate_close"));
            FadeIn(FindObject("bg_gate_open"));
            PlaySoundEffect("Gate_Gate_Open");
        } else {
            return krAdventure::PlayActionVisual(name, params);
        }
        return true;
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (IsBoard(name)) {
            CountBoard(name);
        } else if (name == LOCK) {
            SetValue(GATE_OPEN);
            krDiary::DeactivatePage(GATE_DIARY, CLUE_PAGE, krDiary::CLUES);
        } else if (name == "ActivateDiaryPage") {
            krDiary::OpenPage(GATE_DIARY, CLUE_PAGE, krDiary::CLUES);
            // Expert players get no tutorial for the diary.
            if (krGameManager::Instance().GetGameDifficulty() != krGameManager::EXPERT)
                AddTutorial("Diary");
        } else {
            return krAdventure::ExecuteAction(name, params);
        }
        return true;
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        // This undoes the lock of the board's effect. It runs for every animation whose end is
        // reported here, not just for boards.
        SetInputLocked(false);
        if (name.find("Main_Gate_gate_board") != std::string::npos)
            ShowFallenBoard();
        return true;
    }

private:
    void SyncState()
    {
        Show(FindObject("bg_mailbox_open"), IsSet(MAILBOX_OPEN));
        Show(FindObject("letters"), IsSet(MAILBOX_OPEN));
        Show(FindObject("bg_gate_open"), IsSet(GATE_OPEN));
        Show(FindObject("bg_gate_close"), !IsSet(GATE_OPEN));
        Show(FindObject("gate_puzzlepieces"), !IsSet(PIECES_FOUND));
        for (const Model* board : FindObjects(BOARD_ZONES)) {
            // For a zone named zone_board1, the flag is gate_zone_board1, as CountBoard writes it.
            const bool off = IsSet("gate_" + board->GetName());
            Show(FindPictureOf(board, "board_up"), !off);
            Show(FindPictureOf(board, "board_down"), off);
        }
    }

    Model* FindPictureOf(const Model* board, const char* attribute) const
    {
        // A null board is allowed and gives null, as does a missing attribute. That covers a
        // cleared m_pendingBoard.
        const char* name = board ? board->GetAttributeString(attribute) : nullptr;
        return name ? FindObject(name) : nullptr;
    }

    void ShowFallenBoard()
    {
        FadeIn(FindPictureOf(m_pendingBoard.Get(), "board_down"));
        m_pendingBoard = nullptr;
    }

    void CountBoard(const std::string& zone)
    {
        SetValue("gate_" + zone);
        // A negative stored value counts as 0, so the first board gives 1. With m_boardCount at 3,
        // the counts 1 and 2 return below and 3 sets BOARDS_OFF.
        const int count = std::max(Profile::Instance().GetGlobalInt("gate_num_boards"), 0) + 1;
        SetValue("gate_num_boards", count);
        if (count < m_boardCount)
            return;
        SetValue(BOARDS_OFF);
        SetHOStage("gate_ho_zoom", "Gate", 1);
    }

    // The zone of the board that is falling.
    ref<Model> m_pendingBoard;
    int m_boardCount = 0;
};

const RegisterLevel<krGate_Gate> registration("gate", "Gate");
} // namespace
