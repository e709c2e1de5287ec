// The game manager's update in each frame, and its functions for chapters, travel and close-ups.
#include "shell/story/krGameManager.h"

#include "audio/SoundManager.h"
#include "core/math/Random.h"
#include "game/profile/Profile.h"
#include "loading/Documents.h"
#include "platform/System.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/debug/PlayThrough.h"
#include "shell/effects/krZoomEffect.h"
#include "shell/krUnique.h"
#include "shell/story/Chapters.h"
#include "shell/story/ZoomFrame.h"
#include "shell/story/krAdventure.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <utility>

namespace {
// A folder that is read like a chapter. It contains the diary pages of all chapters.
constexpr const char* DIARY = "Diary";

// Returns the texture groups that a chapter uses, one bit each. The first bit is the group that all chapters
// use.
int GetTextureBits(std::string_view chapter)
{
    const Chapter* known = FindChapter(chapter);
    return known ? 1 | 1 << known->textureGroup : 1;
}
} // namespace

krGameManager::krGameManager() = default;

krGameManager::~krGameManager() = default;

krGameManager& krGameManager::Instance()
{
    return static_cast<krGameManager&>(*Current());
}

krGameManager* krGameManager::Find()
{
    return dynamic_cast<krGameManager*>(Current());
}

// --- A frame ---

bool krGameManager::Update(float time)
{
    if (DrivePlayThrough(*this))
        return true;
    advGameManager::Update(time);
    if (m_menu)
        m_menu->Update(time);
    krZoomEffect::Instance().Update();
    ReturnToBonusBook();
    return true;
}

void krGameManager::ReturnToBonusBook()
{
    const bool toSearches = std::exchange(m_returnToBonusHO, false);
    const bool toPuzzles = std::exchange(m_returnToBonusPuzzles, false);
    if (GameLevel* level = GetCurrentLevel(); level && (toSearches || toPuzzles))
        level->ResetCursor();
    if (toSearches)
        krBonusMaterials::Instance().OpenHiddenObjectScenes(true);
    if (toPuzzles)
        krBonusMaterials::Instance().OpenPuzzles(true);
}

void krGameManager::OnMusicEnded()
{
    advGameManager::OnMusicEnded();
    math::Random random;
    random.SeedFromTime();
    m_musicPause += static_cast<float>(random.NextInt(0, 40));
}

// --- Chapters ---

void krGameManager::OpenPanel(const std::string& chapter, int, const std::string& panelName)
{
    advGameManager::OpenPanel(chapter, GetTextureBits(chapter), panelName);
}

int krGameManager::LoadNextDocument(const std::string& chapter)
{
    const auto [entry, isNew] = m_unread.try_emplace(chapter);
    std::vector<std::string>& unread = entry->second;
    // Ignore names that contain a path: the name may come from a player's file.
    if (isNew && !chapter.empty() && chapter.find_first_of("./\\") == std::string::npos) {
        SoundManager::Instance().FreeDecodedSounds();
        unread = Documents::ListFolder(m_chaptersFolder + "/" + ToLower(chapter));
        std::ranges::reverse(unread);
    }
    // Read the diary after the chapter's own documents: reading it when it is first opened would interrupt
    // the game.
    if (unread.empty())
        return chapter != DIARY ? LoadNextDocument(DIARY) : -1;
    const std::string path = std::move(unread.back());
    unread.pop_back();
    // Decode the sounds when they are first played: most of them belong to one place, and some are never
    // played.
    SoundManager::Instance().SetDecodeOnDemand(true);
    Documents::Load(path);
    SoundManager::Instance().SetDecodeOnDemand(false);
    if (unread.empty())
        System::ReleaseUnusedMemory();
    return static_cast<int>(unread.size());
}

bool krGameManager::MayHavePlace(const std::string& location, const std::string& chapter) const
{
    const auto unread = m_unread.find(chapter);
    return unread == m_unread.end() || !unread->second.empty() || HasPlace(location, chapter);
}

// --- Travel ---

GameLevel* krGameManager::StartAdventure(std::string location, std::string chapter, bool bFade,
                                         bool bBonusReplay)
{
    if (location == "Table" && chapter == "Mother") {
        GoToResumePoint();
        return nullptr;
    }
    if (!bBonusReplay)
        NoteResumePoint(location, chapter, krUnique::RESUME_SCENE);
    return advGameManager::StartAdventure(std::move(location), std::move(chapter), bFade, bBonusReplay);
}

GameLevel* krGameManager::StartMinigame(std::string location, std::string chapter, bool bFade, bool bCloseUp,
                                        bool bBonusReplay)
{
    if (!bBonusReplay)
        NoteResumePoint(location, chapter, krUnique::RESUME_PUZZLE);
    return advGameManager::StartMinigame(std::move(location), std::move(chapter), bFade, bCloseUp,
                                         bBonusReplay);
}

void krGameManager::NoteResumePoint(const std::string& location, const std::string& chapter,
                                    unsigned kind) const
{
    // Ignore requests that will be dropped: the player must not continue from a place that they never
    // reached.
    if (krUnique* player = krUnique::Current();
        player && AcceptsRequests() && MayHavePlace(location, chapter))
        player->SetResumeLocation(location, chapter, kind);
}

krGameManager::Start krGameManager::FindFurthestStart()
{
    Start furthest = {CHAPTERS[0].starts[0].place, CHAPTERS[0].name};
    for (const Chapter& chapter : CHAPTERS) {
        for (const ChapterStart& start : chapter.starts) {
            if (start.mark && Profile::Instance().GetLocalInt(start.mark, start.markedScene) > 0)
                furthest = {start.place, chapter.name};
        }
    }
    return furthest;
}

void krGameManager::GoToResumePoint()
{
    const Start start = FindFurthestStart();
    StartAdventure(start.location, start.chapter, true, false);
}

bool krGameManager::GoToKnownPlace(const advTransition& unknown)
{
    const Start start = FindFurthestStart();
    if (unknown.name == start.location && unknown.chapter == start.chapter)
        return false;
    Log("krGameManager: there is no place %s_%s, the player goes on from %s_%s", unknown.chapter.c_str(),
        unknown.name.c_str(), start.chapter, start.location);
    StartAdventure(start.location, start.chapter, true, false);
    return true;
}

GameLevel* krGameManager::CreateDefaultLevel(const std::string&, const std::string&)
{
    return new krAdventure;
}

// --- Close-ups ---

GameLevel* krGameManager::StartMiniAdventure(std::string location, std::string chapter, bool bDeferred)
{
    GameLevel* level = advGameManager::StartMiniAdventure(std::move(location), std::move(chapter), bDeferred);
    BuildZoomFrame(level);
    return level;
}

GameLevel* krGameManager::StartMinigameZoom(std::string location, std::string chapter, bool bDeferred,
                                            bool unused)
{
    GameLevel* level =
        advGameManager::StartMinigameZoom(std::move(location), std::move(chapter), bDeferred, unused);
    BuildZoomFrame(level);
    return level;
}

void krGameManager::BuildZoomFrame(GameLevel* level)
{
    PaneObject* panel = level ? level->GetGamePanel() : nullptr;
    Model* background = ZoomFrame::FindBackground(panel);
    if (!background)
        return;
    constexpr float heightReduction = 15;
    ZoomFrame::Build(*background, heightReduction);
    if (auto* scene = dynamic_cast<advAdventure*>(level))
        scene->SetZoomBackground(background);

    // Place the close-up relative to the screen: the scene below may be panned or zoomed.
    const TransformNode& view = *level->GetZoomNode();
    level->GetLevelRoot()->SetPosition((ZoomFrame::GetPosition(*panel) - view.GetPosition()) *
                                       (1 / view.GetScale().x));

    if (PaneObject* closeButtonPanel = ZoomFrame::OpenCloseButtonPanel(*panel)) {
        const math::rect picture = ZoomFrame::GetPicture(*background);
        closeButtonPanel->SetPosition({picture.right, picture.top});
    }
    krZoomEffect::Instance().StartZoomIn(panel, ZoomFrame::ZOOM_TIME);
}

void krGameManager::CloseZoomLevel(GameLevel* level)
{
    if (level)
        level->Close(false);
}
