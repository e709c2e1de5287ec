// The music of the scenes. advGameManager decides when to play music, and a derived class can choose the
// music in PlayLocationMusic. Currently, no class of the game does this: the panels start their own music.

#include "adventure/travel/advGameManager.h"
#include "audio/MusicManager.h"
#include "game/GameLevel.h"

bool advGameManager::StartLocationMusic(const std::string& chapter, const std::string& location, bool bForce)
{
    if (!bForce && (m_musicSuppressed || m_musicPlaying || m_musicPause > 0))
        return false;
    // Call PlayLocationMusic first, because it may remove all callbacks of the music manager.
    PlayLocationMusic(chapter, location, bForce);
    if (m_musicCallback.expired()) {
        const auto manager = std::make_shared<ref<advGameManager>>(this);
        m_musicCallback = manager;
        MusicManager::Instance().AddFunction([manager](TransformNode*) {
            if (*manager)
                (*manager)->OnMusicEnded();
        });
    }
    m_musicPlaying = true;
    return true;
}

void advGameManager::StopLocationMusic(bool bSuppress)
{
    m_musicPause = -1;
    m_musicSuppressed = bSuppress;
    m_musicPlaying = false;
    MusicManager::Instance().Play("null", false);
}

void advGameManager::OnMusicEnded()
{
    m_musicPlaying = false;
    m_musicPause = 10;
}

void advGameManager::UpdateMusic(float time)
{
    if (m_musicPlaying || !CountDown(m_musicPause, time))
        return;
    if (const GameLevel* level = GetCurrentLevel())
        PlayLocationMusic(level->GetChapter(), level->GetLevelName(), false);
}
