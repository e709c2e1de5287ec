#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class TransformNode;

// A list of tracks that are played one after another, in this order or at random.
class MusicTheme : public ref_object
{
public:
    explicit MusicTheme(const std::string& name) : m_name(name) {}

    void Clear();
    void SetUp(bool fixedFirstSong, bool ordered, bool continued);
    void AddSong(const std::string& name) { m_songs.push_back(name); }
    bool HasSong(const std::string& name) const { return FindSong(name) >= 0; }

    // Starts the theme. An ordered theme starts with its first track or, if the theme is set to continue,
    // with the track after the one that it played most recently.
    void Begin();
    // Starts the next track. If that track can't be played, tries the ones after it.
    void PlayNext();
    bool PlaySong(int index);
    // Continues the theme from this track, which is already playing.
    void ContinueFrom(const std::string& song);

private:
    int FindSong(const std::string& name) const;
    int ChooseNext() const;
    void SetCurrentSong(int index);
    void OnSongEnded(TransformNode*);

    std::string m_name;
    std::vector<std::string> m_songs;
    // True if the theme starts with its first track when the player hears the theme for the first time.
    bool m_fixedFirstSong = false;
    bool m_random = true;
    bool m_continue = true;
    int m_currentSong = -1;
};

// Plays the music of the open panel: a theme or a single track. For each single track, there is a theme with
// the same name.
class MusicThemePlayer : public Singleton<MusicThemePlayer>
{
public:
    // Creates an empty theme with this name. If the theme already exists, removes its tracks.
    MusicTheme& DeclareTheme(const std::string& name);

    bool HasTheme(const std::string& name) const { return m_themes.contains(name); }
    // Switches to another theme. If the new theme also contains the current track, the track continues.
    void PlayTheme(const std::string& name);
    MusicTheme* GetCurrentTheme() const { return m_current; }
    // Makes the theme start with its fixed first track again.
    void ResetFirstSong(const std::string& name); // nothing calls it

    // Sets the functions that read and write the themes' numbers, such as the current track, in the player's
    // profile. ReadNumber returns -1 for a missing number. Without SetMemory, the numbers are lost when the
    // program ends.
    using ReadNumber = std::function<int(const std::string& key)>;
    using WriteNumber = std::function<void(const std::string& key, int value)>;
    void SetMemory(ReadNumber read, WriteNumber write);
    int Recall(const std::string& key) const;
    void Remember(const std::string& key, int value);

private:
    std::map<std::string, std::unique_ptr<MusicTheme>> m_themes;
    MusicTheme* m_current = nullptr;
    std::map<std::string, int> m_numbers;
    ReadNumber m_read;
    WriteNumber m_write;
};
