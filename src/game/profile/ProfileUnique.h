#pragma once

#include <functional>
#include <map>
#include <string>

class ProfileCommon;
class Saver;

// The record of one player: an id, and the values that Profile gives access to. A game derives its own class
// to store more in a player's file.
class ProfileUnique
{
public:
    using Values = std::map<std::string, int, std::less<>>;

    virtual ~ProfileUnique() = default;

    // Called for a new player, and before a player's values are read from the file.
    virtual bool Init(ProfileCommon&) { return true; }
    // WriteGamePart and ReadGamePart handle the game's own values, which follow the other values in the file.
    virtual bool WriteGamePart(Saver&) { return true; }
    virtual bool ReadGamePart(Saver&) { return true; }
    // Resets the player to the beginning of the game, but keeps the id.
    virtual void Clear();

    // Writes all values except session values.
    bool WriteValues(Saver& stream) const;
    // False if no block of values begins at the stream's position.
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
