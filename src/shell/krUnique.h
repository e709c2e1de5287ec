#pragma once

#include "game/profile/ProfileUnique.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>

// The game's part of a player's file: the place where they continue, their inventory, and texts that levels
// store by name.
class krUnique : public ProfileUnique
{
public:
    enum ResumeKind : std::uint32_t { RESUME_SCENE = 0, RESUME_PUZZLE = 1, RESUME_NOTHING = 2 };
    using StringMap = std::map<std::string, std::string>;

    // Also clears the inventory: there is only one, and it belongs to the loaded player.
    ~krUnique() override;
    // Returns the record of the loaded player, or null if there is none. Don't keep the pointer: each time a
    // player is loaded, a new record replaces this one.
    static krUnique* Current();

    // Sets the place where the player continues next time.
    void SetResumeLocation(const std::string& location, const std::string& chapter, std::uint32_t kind);
    bool HasResumeLocation() const { return !m_resumeLocation.empty() || !m_resumeChapter.empty(); }
    std::string GetResumeLocation() const { return m_resumeLocation; }
    std::string GetResumeChapter() const { return m_resumeChapter; }
    std::uint32_t GetResumeKind() const { return m_resumeKind; }

    // Seconds. Nothing uses these values, but the file format has places for them.
    void SetTimeLeft(float hint, float skip);

    // Texts that levels store by name. A lock of the profile doesn't hold back changes to these texts.
    const StringMap& GetStringMap() const { return m_strings; }
    void SetStringMap(StringMap strings) { m_strings = std::move(strings); }

    bool WriteGamePart(Saver& stream) override;
    bool ReadGamePart(Saver& stream) override;
    void Clear() override;

private:
    std::string m_resumeLocation;
    std::string m_resumeChapter;
    std::uint32_t m_resumeKind = RESUME_NOTHING;
    float m_hintTimeLeft = -1;
    float m_skipTimeLeft = -1;
    StringMap m_strings;
};

std::unique_ptr<ProfileUnique> CreateUnique();
