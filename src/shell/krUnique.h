#pragma once

#include "game/profile/ProfileUnique.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>

// The game's part of a player's file: where he goes on, what he carries, and texts that scenes keep by name.
class krUnique : public ProfileUnique
{
public:
    enum ResumeKind : std::uint32_t { RESUME_SCENE = 0, RESUME_PUZZLE = 1, RESUME_NOTHING = 2 };
    using StringMap = std::map<std::string, std::string>;

    // There is one inventory, and it is that of the loaded player.
    ~krUnique() override;
    // The loaded player's; null without one. It is replaced whenever a player is loaded.
    static krUnique* Current();

    // Where the last travel led.
    void SetResumeLocation(const std::string& location, const std::string& chapter, std::uint32_t kind);
    bool HasResumeLocation() const { return !m_resumeLocation.empty() || !m_resumeChapter.empty(); }
    std::string GetResumeLocation() const { return m_resumeLocation; }
    std::string GetResumeChapter() const { return m_resumeChapter; }
    std::uint32_t GetResumeKind() const { return m_resumeKind; }

    // Seconds. They only have their places in the file.
    void SetTimeLeft(float hint, float skip);

    // No lock holds these back.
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
