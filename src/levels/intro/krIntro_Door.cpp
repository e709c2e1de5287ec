#include "audio/SoundManager.h"
#include "core/Log.h"
#include "game/level/ReadAhead.h"
#include "game/profile/Profile.h"
#include "game/profile/ProfileLock.h"
#include "levels/intro/LetterCallbacks.h"
#include "levels/intro/Prologue.h"
#include "scene/ShowNode.h"
#include "shell/diary/Pencil.h"
#include "ui/PanelManager.h"

namespace {
constexpr char CHAIN_ON[] = "Intro_door_chain_closed";
constexpr char UNLOCKED[] = "Intro_door_lock_opened";
constexpr char AJAR[] = "Intro_door_opened";

constexpr char PEEP_HOLE[] = "zone_gomini_glazok_zoom";

constexpr char HALL[] = "Main_Intro_door_1";
constexpr char HALL_WITH_DOOR_AJAR[] = "Main_Intro_door_2";
constexpr char UNLOCKING[] = "Main_Intro_door_1_Door_zamok";
constexpr char HANDLE_TURNING[] = "Main_Intro_door_1_Door_ruchka";
constexpr char OPENING[] = "Main_Intro_door_1_Door_open";
constexpr char POSTMAN_APPEARING[] = "Main_Intro_door_profile_zoom IN";

// The player's front door. The player puts the chain on, unlocks the door and turns the handle, in this
// order. Then the door opens, and the postman hands over the letter.
class krIntro_Door : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        SyncState();
        AddKnocking(*this);
        // Load the pictures of the postman's receipt and of the letter in advance.
        for (const char* panel : {"EnterName", "Main_Letter_big"})
            ReadAhead(GetGamePanel(), panel);
    }

    void LoadState() override
    {
        krAdventure::LoadState();
        RemoveTutorials();
        m_tutorialLock.Release();
    }

    void CreateActions() override
    {
        AddZoneAction(CreateAction("Chain", "zone_chain", true, true));
        AddZoneAction(CreateAction("Lock", "zone_lock", true, true));
        // This action stays important after it has run. If the player quits before the next chapter, hints
        // must lead to it again.
        AddZoneAction(CreateAction("Hand", "zone_hand", false, true))->SetImportant(true);
        AddZoneAction(CreateHintAction("HintChain", "zone_chain", "$ID_HINT_INTRO_DOOR_CHAIN", 2));
        AddZoneAction(CreateHintAction("HintLock", "zone_lock", "$ID_HINT_INTRO_DOOR_LOCK", 2));
        AddZoneAction(CreateHintAction("HintHand", "zone_hand", "$ID_HINT_INTRO_DOOR_HAND"));
        AddLocationAction(CreateAction("BeginTutorial", "", true, true))->SetAutoRun(false);
        HighlightPeepHole();
    }

    bool ActivateZone(Model* zone, Model* item, int touch) override
    {
        // Once the handle has been turned, no zone responds, not even those defined in the data. Otherwise, a
        // click could open a close-up. When the postman's effect ends, the close-up would be notified instead
        // of this scene.
        return !m_handleTurned && krAdventure::ActivateZone(zone, item, touch);
    }

    void UpdateHighlights() override
    {
        // Clear the highlights, so that the zones don't glint over the postman's face.
        if (m_handleTurned)
            ClearHighlights();
        else
            krAdventure::UpdateHighlights();
    }

    bool IsActionAvailable(const std::string& name) override
    {
        if (name == "BeginTutorial")
            return !IsSet(TUTORIAL_DECLINED) && !IsExpert();
        if (name == "Chain")
            return !IsSet(CHAIN_ON);
        if (name == "Lock")
            return IsSet(CHAIN_ON) && !IsSet(UNLOCKED);
        if (m_handleTurned)
            return false;
        if (name == "Hand")
            return IsSet(UNLOCKED);
        if (name == "HintChain")
            return IsSet(CHAIN_ON);
        if (name == "HintLock")
            return !IsSet(CHAIN_ON);
        if (name == "HintHand")
            return !IsSet(UNLOCKED);
        return krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        if (name == "BeginTutorial") {
            StartCloseUpTutorial();
        } else if (name == "Chain") {
            FadeOut(FindObject("tsep1"));
            FadeIn(FindObject("tsep2"));
            PlaySoundEffect("Prolog_Chain_Lock");
        } else if (name == "Lock") {
            Show(FindObject("zamok"), false);
            StartLockingEffect(UNLOCKING);
            PlaySoundEffect("Prolog_Open_Lock");
        } else if (name == "Hand") {
            Show(FindObject("ruchka"), false);
            StartLockingEffect(HANDLE_TURNING);
            RemoveAmbientSound(KNOCKING);
            PlaySoundEffect("Prolog_Turn_Handle");
        } else {
            return krAdventure::PlayActionVisual(name, params);
        }
        return true;
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (name == "Chain")
            SetValue(CHAIN_ON);
        else if (name == "Lock")
            SetValue(UNLOCKED);
        else if (name == "Hand")
            m_handleTurned = true;
        else
            return krAdventure::ExecuteAction(name, params);
        return true;
    }

    void OnTimer(const std::string& name) override
    {
        if (name == "LaunchTutorial")
            StartCloseUpTutorial();
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        HighlightPeepHole();
        if (name == UNLOCKING) {
            Show(FindObject("zamok_open"));
        } else if (name == HANDLE_TURNING) {
            Show(FindObject("door"), false);
            StartLockingEffect(OPENING);
            PlaySoundEffect("Prolog_Open_Door");
        } else if (name == OPENING) {
            StopEffect(HALL);
            StartEffect(POSTMAN_APPEARING);
            ShowTutorialText("$ID_HINT_INTRO_DOOR_POSTMAN");
        } else if (name == POSTMAN_APPEARING) {
            ShowReceipt();
        } else {
            return false;
        }
        return true;
    }

private:
    void SyncState()
    {
        Show(FindObject("tsep1"), !IsSet(CHAIN_ON));
        Show(FindObject("tsep2"), IsSet(CHAIN_ON));
        Show(FindObject("zamok"), !IsSet(UNLOCKED));
        Show(FindObject("zamok_open"), IsSet(UNLOCKED));
        Show(FindObject("door"), !IsSet(AJAR));
        Show(FindObject("tsep3"), IsSet(AJAR));
        StartEffect(IsSet(AJAR) ? HALL_WITH_DOOR_AJAR : HALL);
    }

    // Makes the peephole the first zone to glint, until the player has looked through it.
    void HighlightPeepHole()
    {
        advActionBase* way = FindAction(PEEP_HOLE);
        if (!way)
            return;
        way->SetKindOverride(way->IsExecuted() ? advActionBase::HIGHLIGHT_NAVIGATION
                                               : advActionBase::HIGHLIGHT_PLAIN);
        way->SetHighlightLevel(0);
    }

    void StartCloseUpTutorial()
    {
        m_tutorialLock.Acquire();
        AddTutorial("Prologue_CloseUp");
    }

    // Shows the receipt that the player signs. If there is no panel for the receipt, or in automatic play,
    // opens the letter at once, which destroys the scene during this call.
    void ShowReceipt()
    {
        Show(GetMenuZoneRoot(), false);
        const PaneObject* receipt = PanelManager::Instance().AddPanel("EnterName");
        if (!receipt)
            Log("Intro: there is no panel EnterName, the letter follows at once");
        if (!receipt || IsPlayedAutomatically())
            OnEnterName(nullptr);
        else
            m_pencil.StartTextEffects(receipt);
    }

    bool m_handleTurned = false;
    // Held from the start of the tutorial until the player has returned from the peephole.
    ProfileLock m_tutorialLock;
    Pencil m_pencil;
};

const RegisterLevel<krIntro_Door> registration("door", "Intro");
} // namespace
