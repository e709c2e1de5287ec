/*
 * Connects the sound and music elements of documents to the SoundManager, the MusicManager and the
 * MusicThemePlayer. The registrations at the end tie each element name to a class, whose Load
 * reads the attributes and passes them on. The parent matters: <Sound> and <Music> define an entry
 * inside their list, but load another document elsewhere. A theme's tracks find it through the
 * pointer that their parent keeps.
 */
#include "audio/MusicManager.h"
#include "audio/MusicThemePlayer.h"
#include "audio/SoundManager.h"
#include "core/LoaderLock.h"
#include "core/Log.h"
#include "loading/Documents.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/file.h"

#include <optional>

namespace {
// An absent attribute gives true, and one that is present decides by its own value.
bool IsTrueOrMissing(const char* name, IElementLoad& element)
{
    const Attribute attribute(name, element);
    return !attribute.AsString() || attribute.AsBool();
}

class SoundsLoad : public ILoadable
{
public:
    // LoadSound decodes a file only if a device is open by then, so the list opens it. Further
    // lists change nothing: after one success or failure, Initialize doesn't try again.
    void Load(ILoadable*, IElementLoad&) override { SoundManager::Instance().Initialize(); }
};

class SoundLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        const std::string name = Attribute("name", element).GetText();
        if (!dynamic_cast<SoundsLoad*>(parent)) {
            // Outside a <Sounds> list, the element names a document that contains such a list.
            Documents::Load(name);
            return;
        }
        const std::string fileName = Attribute("filename", element).GetText();
        if (fileName.empty()) {
            Log("%s: the sound \"%s\" has no file (\"filename\"), and is ignored", element.GetPlace().c_str(),
                name.c_str());
            element.LeaveOut();
        } else {
            // Copy the attributes now. On a loading thread, the loader lock is released below, and
            // LoadSound works with these copies alone.
            const SoundEntry entry = ReadEntry(element);
            // Release the loader lock: decoding takes long, and the main thread must still draw frames.
            std::optional<LoaderRelease> release;
            // The optional ends with this block, so the release covers LoadSound but not the
            // progress report after it.
            if (element.IsThreaded())
                release.emplace();
            SoundManager::Instance().LoadSound(entry, name, fileName);
        }
        // Ignored sounds and sounds that failed to load get here too, so they also count as
        // progress.
        if (element.IsThreaded())
            Documents::AdvanceProgress();
    }

private:
    static SoundEntry ReadEntry(IElementLoad& element)
    {
        SoundEntry entry;
        // A volume of 0 counts as not given and leaves the default of SoundEntry in place.
        if (const float volume = Attribute("volume", element).AsFloat(); volume != 0)
            entry.volume = volume;
        // The number of instances that can play at the same time. LoadSound limits it further, to
        // between 1 and 256.
        if (const int count = Attribute("multi", element).AsInt(); count > 0)
            entry.instanceCount = count;
        entry.looped = Attribute("looped", element).AsBool();
        entry.streamed = Attribute("stream", element).AsBool();
        // Compared as text, so only exactly "true" marks the sound as music.
        entry.isMusic = Attribute("isMusic", element).GetText() == "true";
        entry.pitch = Attribute("pitch", element).AsFloat();
        // SoundManager::Play passes these two to MusicManager::Duck when the sound starts. With a
        // time of 0, the music isn't touched.
        entry.musicVolume = Attribute("music_volume", element).AsFloat();
        entry.musicTime = Attribute("music_time", element).AsFloat();
        // Only the first character counts. If the text is empty, this reads the terminating zero,
        // so the key is 0.
        entry.key = Attribute("key", element).GetText().c_str()[0];
        return entry;
    }
};

class MusicsLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
    // Wait for the end of the list, so that the manager starts after the tracks in it have been
    // added.
    void EndLoad(ILoadable*) override { MusicManager::Instance().Start(); }
};

class MusicLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        const std::string name = Attribute("name", element).GetText();
        if (!dynamic_cast<MusicsLoad*>(parent)) {
            // Outside a <Musics> list, the element names a document that contains such a list.
            Documents::Load(name);
            return;
        }
        // Create a theme for the track, because a panel can name a single track instead of a theme.
        MusicThemePlayer::Instance().DeclareTheme(name).AddSong(name);

        const MusicEntry entry = {Attribute("val", element).GetText(), Attribute("volume", element).AsFloat(),
                                  IsTrueOrMissing("loop", element)};
        // The first entry with a name wins. The checks from here on only decide whether the
        // manager gets the file: the theme above has been declared in either case.
        if (MusicManager::Instance().HasMusic(name)) {
            Log("Music exists:%s", name.c_str());
        } else if (entry.fileName.empty()) {
            Log("%s: the music \"%s\" has no file (\"val\"), and is ignored", element.GetPlace().c_str(),
                name.c_str());
            element.LeaveOut();
        } else if (!file::Exists(entry.fileName)) {
            Log("Music file don't exist:%s", entry.fileName.c_str());
        } else {
            MusicManager::Instance().AddMusic(name, entry);
        }
    }
};

class MusicThemeLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        // After this return, the theme pointer stays null, and the tracks inside the element are
        // dropped.
        if (!element.Require("name"))
            return;
        // Declaring a theme again empties it, so a later definition replaces the tracks instead of
        // adding to them.
        m_theme = &MusicThemePlayer::Instance().DeclareTheme(Attribute("name", element).GetText());
        m_theme->SetUp(Attribute("bFirstSong", element).AsBool(), IsTrueOrMissing("ordered", element),
                       IsTrueOrMissing("continue", element));
    }
    MusicTheme* GetTheme() const { return m_theme; }

private:
    // Stays valid while more themes are declared, because the player holds each theme through its
    // own unique_ptr.
    MusicTheme* m_theme = nullptr;
};

class MusicThemeSongLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        const std::string name = Attribute("name", element).GetText();
        const auto* theme = dynamic_cast<MusicThemeLoad*>(parent);
        // Tracks are appended as their elements are loaded, and this becomes the order of the
        // theme. A track outside a theme is ignored.
        if (theme && theme->GetTheme())
            theme->GetTheme()->AddSong(name);
    }
};

// The constructors of these objects do the work, during static initialization. Nothing uses the
// variables afterwards.
const RegisterElement<SoundsLoad> sounds("Sounds");
const RegisterElement<SoundLoad> sound("Sound");
const RegisterElement<MusicsLoad> musics("Musics");
const RegisterElement<MusicLoad> music("Music");
const RegisterElement<MusicThemeLoad> musicTheme("MusicTheme");
const RegisterElement<MusicThemeSongLoad> musicThemeSong("MusicThemeSong");
} // namespace
