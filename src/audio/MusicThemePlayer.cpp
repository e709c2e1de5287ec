#include "audio/MusicThemePlayer.h"

#include "audio/MusicManager.h"
#include "core/Log.h"
#include "core/math/Random.h"

#include <algorithm>

namespace {
// A theme stores two numbers in the player's profile. Their keys are the theme's name followed by one of
// these endings.
constexpr const char* FIRST_SONG_PLAYED = "_FixedFirstSong";
constexpr const char* CURRENT_SONG = "_CurrentSong";
} // namespace

// --- A theme ---

void MusicTheme::SetUp(bool fixedFirstSong, bool ordered, bool continued)
{
    m_fixedFirstSong = fixedFirstSong;
    m_random = !ordered;
    m_continue = continued;
}

void MusicTheme::Clear()
{
    m_songs.clear();
    m_currentSong = -1;
}

int MusicTheme::FindSong(const std::string& name) const
{
    const auto found = std::ranges::find(m_songs, name);
    return found == m_songs.end() ? -1 : static_cast<int>(found - m_songs.begin());
}

int MusicTheme::ChooseNext() const
{
    const MusicThemePlayer& player = MusicThemePlayer::Instance();
    const int count = static_cast<int>(m_songs.size());
    if (count == 1)
        return 0;
    if (m_fixedFirstSong && player.Recall(m_name + FIRST_SONG_PLAYED) == -1)
        return 0;
    if (m_random) {
        math::Random random;
        random.SeedFromTime();
        const int other = random.NextInt(0, count - 2);
        return other >= m_currentSong ? other + 1 : other;
    }
    const int last = m_continue ? player.Recall(m_name + CURRENT_SONG) : m_currentSong;
    return last >= 0 && last + 1 < count ? last + 1 : 0;
}

void MusicTheme::Begin()
{
    // An ordered theme that isn't continued starts with its first track.
    if (!m_random && !m_continue)
        m_currentSong = -1;
    PlayNext();
}

void MusicTheme::ContinueFrom(const std::string& song)
{
    SetCurrentSong(FindSong(song));
}

void MusicTheme::SetCurrentSong(int index)
{
    m_currentSong = index;
    MusicThemePlayer::Instance().Remember(m_name + CURRENT_SONG, index);
}

void MusicTheme::PlayNext()
{
    const int count = static_cast<int>(m_songs.size());
    if (count == 0)
        return;
    const int next = ChooseNext();
    // If a file can't be played, try the next one: otherwise, the theme would stay silent.
    for (int i = 0; i < count; ++i) {
        if (PlaySong((next + i) % count))
            return;
    }
}

bool MusicTheme::PlaySong(int index)
{
    const std::string& song = m_songs[static_cast<std::size_t>(index)];
    SetCurrentSong(index);
    if (m_fixedFirstSong && index == 0)
        MusicThemePlayer::Instance().Remember(m_name + FIRST_SONG_PLAYED, 1);

    MusicManager& music = MusicManager::Instance();
    const int stream = music.PlayWithCallback(song, &MusicTheme::OnSongEnded, this);
    if (stream > 0 || !music.CanPlay() || music.GetCurrentName() == song)
        return true;
    Log("MusicTheme::PlaySong: %s can't play %s", m_name.c_str(), song.c_str());
    return false;
}

// Starts the next track of the current theme. This may not be the theme that started the previous track: if a
// new theme also contains the track that is playing, PlayTheme lets the track continue.
void MusicTheme::OnSongEnded(TransformNode*)
{
    if (MusicTheme* current = MusicThemePlayer::Instance().GetCurrentTheme())
        current->PlayNext();
}

// --- All themes ---

MusicTheme& MusicThemePlayer::DeclareTheme(const std::string& name)
{
    std::unique_ptr<MusicTheme>& theme = m_themes[name];
    // Keep the object: the theme may be playing, and is notified when its track ends.
    if (theme)
        theme->Clear();
    else
        theme = std::make_unique<MusicTheme>(name);
    return *theme;
}

void MusicThemePlayer::PlayTheme(const std::string& name)
{
    const auto found = m_themes.find(name);
    if (found == m_themes.end())
        return;
    MusicTheme& theme = *found->second;
    const std::string playing = MusicManager::Instance().GetCurrentName();
    const bool goesOn = m_current && theme.HasSong(playing);
    m_current = &theme;
    if (goesOn)
        theme.ContinueFrom(playing);
    else
        theme.Begin();
}

void MusicThemePlayer::ResetFirstSong(const std::string& name)
{
    if (m_themes.contains(name))
        Remember(name + FIRST_SONG_PLAYED, -1);
}

void MusicThemePlayer::SetMemory(ReadNumber read, WriteNumber write)
{
    m_read = std::move(read);
    m_write = std::move(write);
}

int MusicThemePlayer::Recall(const std::string& key) const
{
    if (m_read)
        return m_read(key);
    const auto found = m_numbers.find(key);
    return found == m_numbers.end() ? -1 : found->second;
}

void MusicThemePlayer::Remember(const std::string& key, int value)
{
    if (m_write)
        m_write(key, value);
    else
        m_numbers[key] = value;
}
