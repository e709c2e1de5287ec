#pragma once

#include "core/ref.h"

class TransformNode;

// Writes the texts of a page of the diary before the player's eyes: those with the attribute "TextEffect".
// Without a page nothing happens.
class Pencil : public ref_object
{
public:
    Pencil();
    ~Pencil() override { Stop(); }

    static void HideTextEffects(const TransformNode* page);
    // Shows them again; those with the effect "GraduallyShow" letter by letter, and with the pencil's sound.
    void StartTextEffects(const TransformNode* page);
    // All that is left, at once.
    static void FinishTextEffects(const TransformNode* page);
    // The sound.
    void Stop();

private:
    void OnWritten(TransformNode*) { Stop(); }

    int m_sound = 0;
};
