#include "adventure/inventory/advInventory.h"
#include "adventure/inventory/advInventoryItem.h"
#include "audio/SoundManager.h"
#include "core/math/Random.h"
#include "game/Cursors.h"
#include "game/profile/Profile.h"
#include "game/profile/ProfileLock.h"
#include "levels/intro/Prologue.h"
#include "scene/ShowNode.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/menus/SceneCallbacks.h"
#include "tutorial/TutorialManager.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <limits>

namespace {
constexpr char TUTORIAL_ACCEPTED[] = "intro_tutorial_activated";
constexpr char BURNT_OUT[] = "Intro_room_bulb_burnout";
constexpr char DRAWER_OPEN[] = "Intro_room_box02_opened";
constexpr char OLD_BULB_OUT[] = "Intro_room_old_bulb_removed";
constexpr char NEW_BULB_IN[] = "Intro_room_bulb_on";
constexpr char LIGHT_ON[] = "Intro_room_light_on";
// The name of a local value in the profile. The names above are those of global values.
constexpr char NIGHTSTAND_OPEN[] = "Intro_room_nightstand_opened";
// The name of the new bulb's item, and of the global value that lets the player take this item.
constexpr char BULB[] = "intro_bulb";

constexpr char OPEN_DRAWER[] = "zone_box02_open";
constexpr char CLOSE_DRAWER[] = "zone_box02_close";

constexpr char DARKNESS[] = "Main_Intro_room_Room_dark";
constexpr char LAMPLIGHT[] = "Main_Intro_room_Room_light";
constexpr char FLASH[] = "Main_Intro_room_lamp flash";
constexpr char UNSCREWING[] = "Main_Intro_room_lamp_out";
constexpr char SCREWING_IN[] = "Main_Intro_room_lamp_in";
constexpr char NIGHTSTAND_OPENING[] = "Main_Intro_room_lamp movie";

constexpr char WAKE_UP_THOUGHT[] = "$ID_HINT_INTRO_ROOM_WAKEUP";
constexpr char TUTORIAL[] = "Prologue";
constexpr char QUESTION_TIMER[] = "LaunchTutorial";

bool IsDecided()
{
    return IsSet(TUTORIAL_ACCEPTED) || IsSet(TUTORIAL_DECLINED);
}

bool IsBulb(const TransformNode* node)
{
    return node && node->GetName().find(BULB) != std::string::npos;
}

bool IsTutorialRunning()
{
    const Tutorial* tutorial = TutorialManager::Instance().GetTutorial(TUTORIAL);
    return tutorial && tutorial->IsActive();
}

void AnchorTutorialAt(TransformNode* node)
{
    if (Tutorial* tutorial = TutorialManager::Instance().GetTutorial(TUTORIAL))
        tutorial->SetParentNode(node);
}

void AdvanceTutorial()
{
    TutorialManager::Instance().PostClick();
}

// Null unless the tutorial is running.
krGamePlayMenu* GetBarOfTutorial()
{
    return IsTutorialRunning() ? krGameManager::Instance().GetGamePlayMenu() : nullptr;
}

// The dark room in which the story begins. If the player accepts the tutorial, the bulb burns out, and the
// tutorial shows how to change it. Otherwise, the light works.
class krIntro_RoomOfHero : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        // If the player left during the tutorial, the tutorial starts again, because its progress wasn't
        // saved. But the inventory may still contain the bulb, because the profile's locks don't apply to the
        // inventory. So remove the bulb.
        if (!IsDecided())
            advInventory::Instance().RemoveItem(BULB);
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        SyncState(true);
        AddKnocking(*this);
        InitBoxes();
        ShowBoxStates(true);
    }

    // --- Actions ---

    void CreateActions() override
    {
        CreateBoxActions("Intro_room");
        for (const char* name : {OPEN_DRAWER, CLOSE_DRAWER}) {
            if (advActionBase* action = FindAction(name))
                action->SetImportantFlag(true);
        }
        AddZoneAction(CreateAction("BurnoutBulb", "zone_switch", true, true));
        AddZoneAction(CreateAction("SwitchOn", "zone_switch", true, true));
        AddZoneAction(CreateAction("SwitchDark", "zone_switch", false, false));
        AddZoneAction(CreateHintAction("SwitchLight", "zone_switch", "$ID_HINT_INTRO_ROOM_SWITCH_LIGHT"));
        AddZoneAction(CreateAction("OpenNightstand", "zone_nightstand", true, true));
        AddZoneAction(CreateAction("RemoveBurnoutBulb", "zone_lamp", true, true));
        AddZoneAction(CreateItemActionDefault("PutBulb", "zone_lamp2", BULB));
        AddZoneAction(CreateHintAction("zone_door", "zone_door", "$ID_HINT_INTRO_ROOM_DOOR", 2));
        AddZoneAction(CreateHintAction("zone_window", "zone_window", "$ID_HINT_INTRO_ROOM_WINDOW"));
        AddZoneAction(CreateAction("ShowMovie", "zone_door", true, true))->SetCursor(CURSOR_UP);
        AddLocationAction(CreateAction("BeginTutorial", "", false, true))->SetAutoRun(false);
        AddLocationAction(CreateAction("WakeUpThought", "", true, true))->SetAutoRun(false);
    }

    bool IsActionAvailable(const std::string& name) override
    {
        if (name == "BeginTutorial")
            return !IsDecided();
        if (name == "WakeUpThought" || name == "zone_window")
            return true;
        if (name == "zone_door")
            return !IsSet(LIGHT_ON);
        if (!IsDecided() || name == "SwitchDark")
            return false;

        if (name == "BurnoutBulb")
            return IsSet(TUTORIAL_ACCEPTED);
        if (name == OPEN_DRAWER)
            return IsSet(BURNT_OUT) && !IsSet(NEW_BULB_IN) && krAdventure::IsActionAvailable(name);
        if (name == "RemoveBurnoutBulb")
            return IsSet(DRAWER_OPEN);
        if (name == "OpenNightstand")
            return !IsSet(TUTORIAL_DECLINED);
        if (name == "PutBulb")
            return IsSet(OLD_BULB_OUT) && IsSet(DRAWER_OPEN);
        if (name == CLOSE_DRAWER)
            return IsSet(NEW_BULB_IN) && krAdventure::IsActionAvailable(name);
        if (name == "SwitchOn")
            return (IsSet(NEW_BULB_IN) && !IsSet(DRAWER_OPEN)) || IsSet(TUTORIAL_DECLINED);
        if (name == "SwitchLight" || name == "ShowMovie")
            return IsSet(LIGHT_ON);
        return krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        SyncState(false);
        if (name == "WakeUpThought") {
            ShowTutorialText(WAKE_UP_THOUGHT);
        } else if (name == "BeginTutorial") {
            if (IsExpert())
                SetValue(TUTORIAL_DECLINED);
            else
                SetTimer(QUESTION_TIMER, 2);
        } else if (name == "BurnoutBulb") {
            PlaySoundEffect("Prolog_LightSwitch");
            StartLockingEffect(FLASH);
            ShowTutorialText("$ID_HINT_INTRO_ROOM_BULB_BURNOUT");
            AdvanceTutorial();
        } else if (name == "RemoveBurnoutBulb") {
            Show(FindObject("bulb_crash"), false);
            StartLockingEffect(UNSCREWING);
            AdvanceTutorial();
        } else if (name == "OpenNightstand") {
            PlaySoundEffect("Prolog_BoxOpen");
            StartLockingEffect(NIGHTSTAND_OPENING);
            AdvanceTutorial();
        } else if (name == "PutBulb") {
            StartLockingEffect(SCREWING_IN);
            AdvanceTutorial();
            if (krGamePlayMenu* bar = GetBarOfTutorial())
                bar->ResetOpenTimer();
        } else if (name == "SwitchOn") {
            SwitchOn();
        } else if (name == "SwitchDark") {
            SwitchInVain();
        } else {
            if (name == OPEN_DRAWER)
                AdvanceTutorial();
            return krAdventure::PlayActionVisual(name, params);
        }
        return true;
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (name == "BurnoutBulb") {
            SetValue(BURNT_OUT);
        } else if (name == "RemoveBurnoutBulb") {
            SetValue(OLD_BULB_OUT);
        } else if (name == "OpenNightstand") {
            Profile::Instance().SetLocalInt(NIGHTSTAND_OPEN, 1);
            SetValue(BULB);
        } else if (name == "PutBulb") {
            SetValue(NEW_BULB_IN);
        } else if (name == "SwitchOn") {
            m_tutorialLock.Release();
            SetValue(LIGHT_ON);
        } else if (name == "ShowMovie") {
            krGameManager::Instance().StartMovieAndAdventure("Main_Intro_Stairs", "Intro", "Intro", "door",
                                                             true, true);
        } else if (name != "BeginTutorial") {
            return krAdventure::ExecuteAction(name, params);
        }
        return true;
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        if (name == SCREWING_IN) {
            Show(FindObject("bulb_on"));
            if (IsTutorialRunning())
                RunAction(FindAction(CLOSE_DRAWER), {nullptr, FindObject(CLOSE_DRAWER), -1, this});
        } else if (name == NIGHTSTAND_OPENING) {
            ShowNightstand(true);
        } else {
            return name == FLASH || name == UNSCREWING;
        }
        return true;
    }

    // --- The question whether to show the tutorial ---

    void OnTimer(const std::string& name) override
    {
        if (name == QUESTION_TIMER)
            AskTutorialQuestion();
    }

    void OnQuestionAnswer(bool yes) override
    {
        ++m_answers;
        if (m_answers == 1 && yes) {
            m_tutorialLock.Acquire();
            SetValue(TUTORIAL_ACCEPTED);
            SetValue(TUTORIAL_DECLINED, -1);
            AddTutorial(TUTORIAL);
        } else if (m_answers == 1) {
            SetValue(TUTORIAL_DECLINED);
        } else if (m_answers == 2 && yes) {
            PanelManager::Instance().AddPanel("Options");
        }
        if (m_answers == 1) {
            ShowTutorialText(WAKE_UP_THOUGHT);
            // The player can use the light switch only from now on, so it has no highlight yet.
            UpdateHighlights();
        }
    }

    // --- The tutorial follows the bulb into the bar and out again ---

    void PickUpItem(Model* node) override
    {
        krAdventure::PickUpItem(node);
        if (!IsBulb(node))
            return;
        AnchorTutorialAt(advInventory::Instance().FindItemObject(BULB));
        AdvanceTutorial();
        if (krGamePlayMenu* bar = GetBarOfTutorial())
            bar->ShowFor(std::numeric_limits<float>::infinity());
    }

    bool CanDrag(TransformNode* node, DragRecord& drag) override
    {
        if (IsBulb(node)) {
            AnchorTutorialAt(GetGamePanel());
            AdvanceTutorial();
        }
        return krAdventure::CanDrag(node, drag);
    }

    void ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation) override
    {
        const bool bulbGoesBack = goBack && IsBulb(node);
        krAdventure::ReturnDraggedItem(node, goBack, noAnimation);
        if (!bulbGoesBack)
            return;
        AnchorTutorialAt(advInventory::Instance().FindItemObject(BULB));
        TutorialManager::Instance().PostBack();
    }

private:
    void SyncState(bool instant)
    {
        const bool nightstandOpen = Profile::Instance().GetLocalInt(NIGHTSTAND_OPEN) > 0;
        Show(FindObject("box03_open"), nightstandOpen);
        if (!instant)
            return;
        Show(FindObject("bulb_on"), IsSet(NEW_BULB_IN));
        Show(FindObject("bulb_crash"), !IsSet(OLD_BULB_OUT));
        ShowNightstand(nightstandOpen);
        ShowLight(IsSet(LIGHT_ON));
    }

    void ShowNightstand(bool open)
    {
        Show(FindObject("box01_open"), open);
        if (Model* bulb = FindObject("lockeditem_intro_bulb"); bulb && bulb->GetTag() != STATE_ASIDE)
            bulb->SetVisible(open);
    }

    void ShowLight(bool on)
    {
        Show(FindObject("light"), on);
        Show(FindObject("dark"), !on);
        StartEffect(on ? LAMPLIGHT : DARKNESS);
    }

    void SwitchOn()
    {
        StopEffect(DARKNESS);
        ShowLight(true);
        PlaySoundEffect("Prolog_LightSwitch");
        RemoveTutorials();
    }

    void SwitchInVain()
    {
        ShowTutorialText("$ID_HINT_INTRO_ROOM_SWITCH_DARK", 2);
        if (Model* lever = FindObject("switch_on")) {
            lever->SetVisible(true);
            lever->PlayAnimationThen("fadein", [](TransformNode* thrown) { FadeOut(thrown); });
        }
        PlaySoundEffect("Prolog_LightSwitch");
    }

    void AskTutorialQuestion()
    {
        // Hide the text, which the question would cover. OnQuestionAnswer shows it again, because nothing
        // else tells the player what to do.
        HideTutorialText();
        const ref<PaneObject> question(ShowQuestion("$ID_Question_Tutorial"));
        if (!question || !IsPlayedAutomatically())
            return;
        math::Random random;
        random.SeedFromTime();
        const char* answer = random.NextInt(0, 1) == 1 ? "button_ok" : "button_cancel";
        if (auto* button = question->FindChild<PanelControl>(answer))
            SceneCallbacks::OnAnswer(button);
        if (question)
            question->Close();
    }

    int m_answers = 0;
    // Held from the start of the tutorial until the light is on, because a tutorial can't resume in the
    // middle.
    ProfileLock m_tutorialLock;
};

const RegisterLevel<krIntro_RoomOfHero> registration("room", "Intro");
} // namespace
