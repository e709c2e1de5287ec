#pragma once

#include <functional>
#include <map>
#include <string>

class ProfileCommon;
class Saver;

// The record of one player: his id and his values, which are reached through Profile. The game derives its
// own, with what else belongs into a player's file.
class ProfileUnique
{
public:
    using Values = std::map<std::string, int, std::less<>>;

    virtual ~ProfileUnique() = default;

    // For a new player, and before a file is read.
    virtual bool Init(ProfileCommon&) { return true; }
    // What follows the values in the file.
    virtual bool WriteGamePart(Saver&) { return true; }
    virtual bool ReadGamePart(Saver&) { return true; }
    // Back to the beginning of the game; the player keeps his id.
    virtual void Clear();

    // All values but those of the session.
    bool WriteValues(Saver& stream) const;
    // False when the stream doesn't stand at a block of values.
    bool ReadValues(Saver& stream);

    int GetPlayerId() const { return m_playerId; }

private:
    friend class Profile;

    int m_playerId = 0;
    Values m_global;
    Values m_session;
    std::string m_scope;
    std::map<std::string, Values, std::less<>> m_scopes;
};
