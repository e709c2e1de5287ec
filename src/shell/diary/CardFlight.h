#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"

#include <functional>
#include <utility>
#include <vector>

// The way of one find from the scene into the open book. A text flies straight to its place. A picture first
// shows itself alone in the middle of a dark screen, and the book appears around it.
//
// Input is blocked meanwhile. Whenever the flight dies, all is at once as if it had landed.
class CardFlight : public ref_object
{
public:
    // The image, a part of the book, starts with the place, scale and angle of the card. `landed` may delete
    // the flight.
    CardFlight(PaneObject& book, Model& image, Model& card, std::function<void()> landed);
    ~CardFlight() override;
    CardFlight(const CardFlight&) = delete;
    CardFlight& operator=(const CardFlight&) = delete;

private:
    // In the frame of the image's parent.
    struct Pose {
        math::vector2 position;
        math::vector2 scale;
        float rotation;
    };
    using Step = void (CardFlight::*)(TransformNode*);

    static Pose GetPose(const Model& node);
    void SetPose(const Pose& pose);
    // Puts the middle of the image on a point of the screen.
    Pose CentreOn(math::vector2 point, math::vector2 scale, float rotation);
    Animator* Fly(const Pose& to, float seconds, Step then);
    void ShiftOtherModels();
    void ShiftModelsBack();
    void Darken();

    void OnCardArrived(TransformNode*);
    void FadeInRest(int);
    void OnBookFadedIn(TransformNode*);
    void FlyBookBack(int);
    void OnFlightDone(TransformNode*);

    ref<PaneObject> m_book;
    ref<Model> m_image;
    Pose m_home;
    std::vector<std::pair<ref<Model>, math::vector2>> m_shifted;
    ref<Model> m_blackScreen;
    std::function<void()> m_landed;
};
