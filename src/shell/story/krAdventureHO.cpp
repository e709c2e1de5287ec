#include "shell/story/krAdventureHO.h"

#include "adventure/scene/HOStage.h"
#include "audio/SoundManager.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/NodeNames.h"
#include "scene/ShowNode.h"
#include "shell/story/ZoomFrame.h"
#include "shell/story/krGameManager.h"
#include "ui/controls/PanelControlButton.h"

#include <utility>

namespace {
constexpr char LAUNCH[] = "launch_ho_stage";
constexpr char LAUNCH_FIRST[] = "launch_ho_stage1";
constexpr char LAUNCH_SECOND[] = "launch_ho_stage2";

// Puts a sign on each exit of the search. An exit is an unmarked strip at the edge of the picture. Without
// the sign, only the shape of the mouse pointer would reveal the exit.
void ShowExitSigns(PaneObject& panel)
{
    for (Model* exit : panel.FindChildren<Model>("zone_goto_*")) {
        Model* sign = Model::Create(&panel);
        sign->SetName("bg_way_out");
        sign->SetModelByName("search_exit");
        sign->SetWorldPosition(exit->GetWorldPosition());
    }
}
} // namespace

// --- The start ---

void krAdventureHO::Init(const std::string& level, const std::string& chapter,
                         const std::string& previousLevel, const std::string& previousChapter)
{
    // A replay always plays the first search, whatever stage the story has reached.
    if (IsBonusReplay())
        SetHOStage(level, chapter, 1);
    krAdventure::Init(level, chapter, previousLevel, previousChapter);
    // A replay needs no signs, because the player leaves through the menu.
    if (GetGamePanel() && !IsBonusReplay())
        ShowExitSigns(*GetGamePanel());
}

void krAdventureHO::SetupZoomZones()
{
    krAdventure::SetupZoomZones();
    m_closeButtonPanel = GetGamePanel() ? ZoomFrame::OpenCloseButtonPanel(*GetGamePanel()) : nullptr;
    if (!m_closeButtonPanel)
        return;
    m_closeButtonPanel->SetLayer(2, true);
    m_closeButtonPanel->SetVisible(false);
}

void krAdventureHO::CreateActions()
{
    for (const char* name : {LAUNCH_FIRST, LAUNCH_SECOND}) {
        advAction* launch = AddLocationAction(CreateAction(name, "", false, true));
        // Run the action when the scene opens, but not again after each close-up.
        launch->SetAutoRun(false);
        launch->SetImportant(true);
    }
}

bool krAdventureHO::IsActionAvailable(const std::string& name)
{
    if (name == LAUNCH_FIRST || name == LAUNCH_SECOND)
        return GetHOStage(GetLevelName(), GetChapter()) == (name == LAUNCH_FIRST ? 1 : 2);
    return krAdventure::IsActionAvailable(name);
}

bool krAdventureHO::ExecuteAction(const std::string& name, const advActionParams& params)
{
    if (name.find(LAUNCH) == std::string::npos)
        return krAdventure::ExecuteAction(name, params);
    LaunchStage();
    return true;
}

void krAdventureHO::LaunchStage()
{
    const int stage = GetHOStage(GetLevelName(), GetChapter());
    // Used if the difficulty defines no count: an empty list would give the reward at once.
    int count = 20;
    int itemsToHide = 0;
    krGameManager::Instance().GetHiddenObjectSettings(GetLevelName(), GetChapter(), stage, count, itemsToHide,
                                                      m_offScreenLabels);
    // Choose the words only when a search starts. A player who returns in the middle of a search continues
    // with the same words.
    if (m_stage < 0) {
        ChooseWords(stage, count);
        m_stage = 0;
        TempHideRandomItems(itemsToHide);
    }
    // During the first search, hide the objects that appear only in the second search.
    if (stage == 1) {
        for (const std::string& name : GetLaterWords())
            TempHideWord(name);
    }
    StartHOSearch("label_*");
}

std::vector<std::string> krAdventureHO::GetLaterWords() const
{
    StageWords second = GetStageWords(2);
    // A replay has no second search, so the first search can use the `later` words.
    if (!IsBonusReplay())
        second.fixed.insert(second.fixed.end(), second.later.begin(), second.later.end());
    return second.fixed;
}

void krAdventureHO::ChooseWords(int stage, int count)
{
    StageWords words = GetStageWords(stage);
    for (const std::string& name : words.fixed) {
        if (Model* node = FindObject(name); node && node->GetTag() != STATE_GONE)
            AddHOItem(node);
    }
    if (stage == 1) {
        const std::vector<std::string> later = GetLaterWords();
        words.excluded.insert(words.excluded.end(), later.begin(), later.end());
    }
    for (const std::string& name : words.excluded)
        m_hoExcluded.emplace_back(SceneObjects::GetWord(name));
    SelectHOItems(count, 0);
}

void krAdventureHO::SelectHOItems(int count, int shapes)
{
    constexpr int all = 1000;
    krAdventure::SelectHOItems(IsSet(SEARCHES_LIST_ALL) ? all : count, shapes);
}

std::string krAdventureHO::GetGameplayPanelName() const
{
    return HasSearchBar() ? "Gameplay" : "Inventory";
}

// --- The search, and the close-ups inside it ---

void krAdventureHO::FlyFoundItem(Model* node, math::vector2 target, NodeCallback effect)
{
    krAdventure::FlyFoundItem(node, target, std::move(effect));
    PlaySoundEffect("HO_Item_Find");
}

PaneObject* krAdventureHO::OpenScenePanel(const std::string& name)
{
    PaneObject* panel = krAdventure::OpenScenePanel(name);
    if (!panel)
        return nullptr;
    if (const Model* background = ZoomFrame::FindBackground(panel)) {
        ZoomFrame::Build(*background, 0);
        panel->SetPosition(ZoomFrame::GetPosition(*panel));
    }
    Model* fader = Model::Create(panel);
    fader->SetName("bg_fader");
    fader->SetModelByName("interface_zoom_panel_fader");
    fader->SetWorldPosition({0, 0});
    return panel;
}

bool krAdventureHO::OpenZoom(Model* zone)
{
    if (!krAdventure::OpenZoom(zone))
        return false;
    if (!m_closeButtonPanel)
        return true;
    if (auto* button = m_closeButtonPanel->FindDirectChild<PanelControlButton>("bg_button_close"))
        button->SetUseRawPosition(false);
    if (Model* background = ZoomFrame::FindBackground(GetOpenCloseUp())) {
        const math::rect& picture = background->GetWorldRect();
        m_closeButtonPanel->SetWorldPosition({picture.right, picture.top});
        m_closeButtonPanel->SetVisible(true);
    }
    return true;
}

void krAdventureHO::HideZoomFrame()
{
    krAdventure::HideZoomFrame();
    Show(m_closeButtonPanel.Get(), false);
}

bool krAdventureHO::ShowHint()
{
    // Close the card that explains the search: it may cover the object that the hint shows.
    RemoveTutorials();
    return krAdventure::ShowHint();
}

bool krAdventureHO::CanAct() const
{
    // While the mouse has input areas, the card that explains the search is open. The player can already
    // search then, but counts as still reading until they have found something.
    const bool reads = Mouse::Instance().HasInputAreas() && !GetSearch().achievements.HasFinds();
    return !reads && krAdventure::CanAct();
}

// --- The end ---

void krAdventureHO::OnComplete()
{
    krAdventure::OnComplete();
    Show(m_closeButtonPanel.Get(), false);
    m_travelTarget = GetTextAttribute(GetGamePanel(), "goto");
    m_replayOver = IsBonusReplay();
    if (!IsBonusReplay())
        GiveReward();
    SetHOStage(GetLevelName(), GetChapter(), -1);
    m_stage = -1;
}

void krAdventureHO::GiveReward()
{
    const int stage = GetHOStage(GetLevelName(), GetChapter());
    const std::vector<std::string> rewards = Split(GetTextAttribute(GetGamePanel(), "items"), ';');
    if (stage < 1 || stage > std::ssize(rewards))
        return;
    LockInput(2);
    PlaySoundEffect("HOPA_FIN");
    AddItemByName(rewards[static_cast<std::size_t>(stage - 1)], true);
}

bool krAdventureHO::Update(float time)
{
    // OnInputBlocked ends the replay when input is no longer blocked. If input wasn't blocked at all, end the
    // replay here.
    if (m_replayOver && !krGameManager::Instance().IsInputBlocked())
        OnInputBlocked(false);
    return krAdventure::Update(time);
}

void krAdventureHO::OnInputBlocked(bool blocked)
{
    if (blocked || !std::exchange(m_replayOver, false)) {
        krAdventure::OnInputBlocked(blocked);
        return;
    }
    m_travelTarget.clear();
    krGameManager::Instance().SetReturnToBonusHO();
}
