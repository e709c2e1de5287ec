#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class TransformNode;

// A list of tracks that are played one after another, in their order or by chance.
class MusicTheme : public ref_object
{
public:
    explicit MusicTheme(const std::string& name) : m_name(name) {}

    void Clear();
    void SetUp(bool fixedFirstSong, bool ordered, bool continued);
    void AddSong(const std::string& name) { m_songs.push_back(name); }
    bool HasSong(const std::string& name) const { return FindSong(name) >= 0; }

    // Starts the theme where it was left, or from its first track.
    void Begin();
    // Starts the track whose turn it is; when that one can't be played, one of the others.
    void PlayNext();
    bool PlaySong(int index);
    // The track that plays already belongs to this theme from now on.
    void TakeOver(const std::string& song);

private:
    int FindSong(const std::string& name) const;
    int ChooseNext() const;
    void SetCurrentSong(int index);
    void OnSongEnded(TransformNode*);

    std::string m_name;
    std::vector<std::string> m_songs;
    // The first track is played once before all others.
    bool m_fixedFirstSong = false;
    bool m_random = true;
    bool m_continue = true;
    int m_currentSong = -1;
};

// Plays the music that a panel or a scene names: a theme, or a single track, which is a theme of its own.
class MusicThemePlayer : public Singleton<MusicThemePlayer>
{
public:
    // The theme of this name, emptied; created when there is none.
    MusicTheme& DeclareTheme(const std::string& name);

    bool HasTheme(const std::string& name) const { return m_themes.contains(name); }
    // A track that the new theme holds too plays on.
    void PlayTheme(const std::string& name);
    MusicTheme* GetCurrentTheme() const { return m_current; }
    // The theme's first track is due again.
    void ResetFirstSong(const std::string& name); // nothing calls it

    // Where the themes keep their place between two runs: the numbers of the player's profile, -1 for one
    // that isn't there. Until a profile is set they last as long as the program.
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
