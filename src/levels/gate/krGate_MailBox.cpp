/*
 * Shows the mailbox in two roles, chosen by MAILBOX_OPEN. While it is unset, the zones give hints
 * or, with the pieces in hand, start the jigsaw as a minigame. Once it is set, Init plays the
 * opening effect, and the end of that effect sends the player to the gate. The jigsaw returns to
 * this scene after a win, which is how the second role follows the first.
 */
#include "adventure/inventory/advInventory.h"
#include "game/Cursors.h"
#include "levels/FittedPieces.h"
#include "levels/gate/GateShared.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr char OPENING[] = "Main_Gate_mailbox_Mailbox-opening";
constexpr char BOARDS_ASIDE[] = "$ID_HINT_GATE_BOARDS_ASIDE";
constexpr char PIECES[] = "gate_puzzlepieces";
constexpr char PIECES_IN[] = "gate_mailbox_puzzle_pieces_on";

// The mailbox, which is locked with a jigsaw. Once the jigsaw is solved, the scene only shows how the mailbox
// opens, and then takes the player back to the gate.
class krGate_MailBox : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        if (IsSet(MAILBOX_OPEN))
            StartLockingEffect(OPENING);
        Show(FindObject("emblema"), IsSet(MAILBOX_OPEN));
        ShowBoards(*this, "bg_board*", true);
        // The picture shows from the first use of the pieces until the mailbox is open.
        Show(FindObject("bg_pieces_in"), IsSet(PIECES_IN) && !IsSet(MAILBOX_OPEN));
        ShowFittedPieces(*this, "Gate_mini_game");
        AddForestSounds(*this);
    }

    void CreateActions() override
    {
        // Add this action before the action that says that the pieces are missing. The first action that can
        // run responds to the click.
        AddZoneAction(CreateHintAction("PiecesAtHand", "zone_minigame", "$ID_HINT_GATE_MAILBOX_AT_HAND"))
            ->SetCursor(CURSOR_USE);
        AddZoneAction(
            CreateItemAction("minigame", "zone_minigame", PIECES, "$ID_HINT_GATE_MAILBOX", 2, true, true));
        AddZoneAction(CreateItemHintAction("BruteForce", "zone_minigame", "gate_crowbar",
                                           "$ID_HINT_GATE_CROWBAR_MAILBOX"));
        AddZoneAction(CreateHintAction("HintBoards", "zone_look_boards", BOARDS_ASIDE));
        AddZoneAction(CreateItemHintAction("LeverBoards", "zone_look_boards", "gate_crowbar", BOARDS_ASIDE));
        if (advActionBase* wayBackIn = FindAction("zone_gomg_mini_game"))
            wayBackIn->SetImportant(true);
    }

    bool IsActionAvailable(const std::string& name) override
    {
        if (name == "HintBoards" || name == "LeverBoards")
            return !IsSet(BOARDS_OFF);
        // Offered only with the whole set in the inventory; otherwise the click falls through to
        // the minigame action and its hint that pieces are missing.
        if (name == "PiecesAtHand")
            return advInventory::Instance().IsItemComplete(PIECES);
        return name == "minigame" || name == "BruteForce" || krAdventure::IsActionAvailable(name);
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (name != "minigame")
            return krAdventure::ExecuteAction(name, params);
        // The flag remains set if the player leaves the jigsaw unfinished, so Init shows the
        // pieces in the mailbox on return.
        SetValue(PIECES_IN);
        krGameManager::Instance().StartMinigame("mini_game", "Gate", true, false, false);
        return true;
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        // Other animations need no work here but are still reported as handled.
        if (name != OPENING)
            return true;
        // Lifts any block still in force, then locks input for 0.1 seconds while the change to the
        // gate starts.
        krGameManager::Instance().UnblockInput();
        LockInput(0.1f);
        Show(FindObject("emblema"), false);
        Show(FindObject("mailbox_open"));
        krGameManager::Instance().StartAdventure("gate", "Gate", true, false);
        return true;
    }
};

const RegisterLevel<krGate_MailBox> registration("mailbox", "Gate");
} // namespace
