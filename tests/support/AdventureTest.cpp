#include "support/AdventureTest.h"

#include "adventure/actions/advAction.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/map/advMap.h"
#include "adventure/scene/HOStage.h"
#include "adventure/travel/advGameManager.h"
#include "game/GameCreator.h"
#include "ui/Functors.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

namespace {
class MillManager : public advGameManager
{
    GameLevel* CreateDefaultLevel(const std::string&, const std::string&) override { return new MillScene; }
};

// Returns a button action that calls `action` with the map to which the button belongs.
Functors::Action ForMap(std::function<void(advMap&, PanelControl*)> action)
{
    return [action = std::move(action)](PanelControl* control) {
        if (advMap* map = advMap::Find(control))
            action(*map, control);
    };
}

void ToggleMap(PanelControl*)
{
    const advGameManager& manager = advGameManager::Instance();
    if (advMap* open = advMap::Find(PanelManager::Instance().FindPanel("Map_Legend"))) {
        open->ClosePanel();
    } else if (auto* scene = dynamic_cast<advAdventure*>(manager.GetCurrentLevel())) {
        scene->ResetCursor();
        advMap::Show(scene->GetChapter(), manager.GetGameDifficulty());
    }
}

// Registers the actions of the map's buttons, as src/shell does in the real game.
void RegisterMapActions()
{
    Functors& functors = Functors::Instance();
    functors.AddAction("ShowMap", ToggleMap);
    functors.AddAction("CloseMap", ForMap([](advMap& map, PanelControl*) { map.ClosePanel(); }));
    functors.AddAction("MapZoneClick", ForMap(&advMap::OnZoneClick));
    functors.AddAction("MapButtonClick", ForMap(&advMap::OnButtonClick));
}
} // namespace

void AdventureTest::SetUp()
{
    AdventurePlayers::SetUp();
    LoadMill();
}

void AdventureTest::LoadMill()
{
    Profile& profile = Profile::Instance();
    profile.DeleteCurrentProfile();
    profile.SetUniqueFactory([] { return std::make_unique<MillPlayer>(); });
    profile.CreateDefaultProfile();

    // Convert the texts to UTF-16, which the game reads. The file is in UTF-8, because editors and diffs
    // handle it better.
    const std::u16string texts = u'\uFEFF' + Utf8ToWide(ReadFile("data/adventure/texts.txt"));
    WriteFile(TempPath("texts.txt"), {reinterpret_cast<const char*>(texts.data()), texts.size() * 2});
    PanelManager::Instance().LoadTexts(TempPath("texts.txt"));

    RegisterMapActions();
    RegisterLevel<MillSearch>("Shed_HO", "Mill");
    LoadData("data/adventure/adventure.xml");
}

std::unique_ptr<GameManager> AdventureTest::CreateGameManager()
{
    return std::make_unique<MillManager>();
}

void AdventureTest::GoTo(const std::string& location, const std::string& chapter)
{
    advGameManager::Instance().UnblockInput();
    advGameManager::Instance().StartAdventure(location, chapter, false, false);
    ASSERT_TRUE(RunUntil([&] { return GetPlace() == chapter + "_" + location; }))
        << "The player doesn't get to " << location;
    WaitUntilFree();
}

void AdventureTest::Crash()
{
    // Closing the scenes saves the player's progress, which a crash wouldn't do. So restore the old file
    // afterwards.
    Profile& profile = Profile::Instance();
    const std::string file = ReadFile(profile.GetCurrentFilePath());
    PanelManager::Instance().CloseAllPanels(false);
    advGameManager::Instance().UnblockInput();
    profile.ReleaseLocks();
    WriteFile(profile.GetCurrentFilePath(), file);
    ASSERT_TRUE(profile.LoadUnique(Profile::MakeFileName(*profile.GetCurrentName())));
}

void AdventureTest::CloseDialogs()
{
    RunSeconds(1);
    if (Find("map_close"))
        ClickOn("map_close");
}

// --- The player ---

bool MillPlayer::Init(ProfileCommon&)
{
    advInventory::Instance().Clear();
    return true;
}

bool MillPlayer::WriteGamePart(Saver& stream)
{
    advInventory::Instance().Save(stream);
    return true;
}

bool MillPlayer::ReadGamePart(Saver& stream)
{
    advInventory::Instance().Clear();
    advInventory::Instance().Load(stream);
    return true;
}

void MillPlayer::Clear()
{
    ProfileUnique::Clear();
    advInventory::Instance().Clear();
}

// --- The scenes ---

void MillScene::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                     const std::string& previousChapter)
{
    advAdventure2::Init(level, chapter, previousLevel, previousChapter);
    if (IsOverlay())
        SetZoomBackground(FindObject("bg_background"));
}

void MillScene::ShowLeaveHint()
{
    ShowHintParticle(FindObject("bg_button_close", GetOpenCloseUp()));
}

void MillSearch::CreateActions()
{
    advAction* launch = AddLocationAction(std::make_unique<advAction>("launch", "", false, true));
    launch->SetAutoRun(false);
    launch->SetImportant(true);
}

bool MillSearch::IsActionAvailable(const std::string&)
{
    return GetHOStage(GetLevelName(), GetChapter()) > 0;
}

bool MillSearch::ExecuteAction(const std::string&, const advActionParams&)
{
    if (m_stage < 0) {
        AddHOItem(FindObject("coin_1"));
        AddHOItem(FindObject("thimble"));
        SelectHOItems(5, 0);
        m_stage = 0;
        TempHideRandomItems(2);
    }
    StartHOSearch("label_*");
    return true;
}

void MillSearch::OnComplete()
{
    MillScene::OnComplete();
    m_travelTarget = GetGamePanel()->GetAttributeString("goto");
    if (!IsBonusReplay())
        GiveItem(Split(GetGamePanel()->GetAttributeString("items"), ';')
                     .at(GetHOStage(GetLevelName(), GetChapter()) - 1),
                 true);
    SetHOStage(GetLevelName(), GetChapter(), -1);
    m_stage = -1;
}
