// Loaders for the elements of tutorial documents: "Tutorial", its steps ("State") and the models that a step
// places ("Object"). The areas that take clicks are "Rect" elements, which RectLoad loads.

#include "core/Log.h"
#include "core/StringUtils.h"
#include "core/math/Scalar.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "scene/RectLoad.h"
#include "tutorial/TutorialManager.h"

#include <algorithm>

namespace {
class ObjectLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        m_object.name = Attribute("name", element).GetText();
        if (m_object.name.empty()) {
            Log("invalid model name in State in %s", element.GetPlace().c_str());
            element.LeaveOut();
            return;
        }
        m_object.position = element.GetPoint();
        m_object.rotation = DegToRad(Attribute("rot", element).AsFloat());
        m_object.fadeIn = Attribute("fadein", element).GetText();
        m_object.fadeOut = Attribute("fadeout", element).GetText();
        m_object.delayIn = Attribute("delayin", element).AsFloat();
        m_object.delayOut = Attribute("delayout", element).AsFloat();
        if (parent)
            parent->AddChild(this);
    }
    const TutorialObject& GetObject() const { return m_object; }

private:
    TutorialObject m_object;
};

class StateLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        name = Attribute("val", element).GetText();
        // Limit the number, because all steps up to this number are created.
        constexpr int lastStep = 9999;
        number = std::clamp(ParseInt(name.c_str()), 0, lastStep);
        plus = Attribute("plus", element).GetText();
        minus = Attribute("minus", element).GetText();
        pause = Attribute("pause", element).AsBool();

        state.text = Attribute("text", element).GetText();
        state.position = element.GetPoint();
        state.textOffset = {0.0f, Attribute("caption", element).AsFloat()};
        state.click = Attribute("click", element).AsBool();
        state.ok = Attribute("ok", element).AsBool();
        state.skip = Attribute("skip", element).AsBool();
        state.fadeIn = Attribute("fadein", element).GetText();
        state.fadeOut = Attribute("fadeout", element).GetText();
        state.model = Attribute("mdl", element).GetText();
        if (parent)
            parent->AddChild(this);
    }
    void AddChild(ILoadable* child) override
    {
        if (const auto* object = dynamic_cast<ObjectLoad*>(child))
            state.objects.push_back(object->GetObject());
        else if (const auto* rect = dynamic_cast<RectLoad*>(child))
            state.areas.push_back(rect->GetRect());
    }

    std::string name;
    int number = 0;
    std::string plus;
    std::string minus;
    bool pause = false;
    TutorialState state;
};

class TutorialLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        m_name = Attribute("name", element).GetText();
        m_prefix = Attribute("prefix", element).GetText();
        m_panel = Attribute("panel", element).GetText();
        m_fadeIn = Attribute("animin", element).AsInt();
        m_fadeOut = Attribute("animout", element).AsInt();
        m_source = element.GetDocument().GetPath();
    }
    void AddChild(ILoadable* child) override
    {
        if (auto* state = dynamic_cast<StateLoad*>(child))
            m_states.push_back(state);
    }
    // Creates the tutorial only at the end of its element, when all its steps are known. Between two elements
    // of a document, other code can run, which could otherwise start or replace the unfinished tutorial.
    void EndLoad(ILoadable*) override
    {
        m_tutorial = TutorialManager::Instance().CreateTutorial(m_name);
        if (!m_tutorial)
            return;
        m_tutorial->SetFades(m_fadeIn, m_fadeOut);
        m_tutorial->SetPanelName(m_panel);
        if (m_panel.empty())
            Log("panel in:%s is missing in %s", m_name.c_str(), m_source.c_str());
        // The table has one row for each step name, in the order in which the names first appear.
        std::vector<std::string> names;
        for (const StateLoad* step : m_states) {
            AddState(*step);
            if (std::find(names.begin(), names.end(), step->name) == names.end())
                names.push_back(step->name);
        }
        m_tutorial->CreateTable(static_cast<int>(names.size()));
        for (const StateLoad* step : m_states) {
            AddTransition(names, *step, step->plus, step->number + 1, step->number);
            if (!step->minus.empty())
                AddTransition(names, *step, step->minus, step->number - 1, std::max(step->number - 2, -1));
        }
    }

private:
    void AddState(const StateLoad& step)
    {
        std::vector<TutorialState>& states = m_tutorial->GetStates();
        if (states.size() <= static_cast<size_t>(step.number))
            states.resize(static_cast<size_t>(step.number) + 1);
        // If several elements have the same number, merge them into one step. It gets the models and areas of
        // all elements, and the last text that isn't empty. Everything else is taken from the last element.
        TutorialState& state = states[static_cast<size_t>(step.number)];
        TutorialState merged = step.state;
        merged.text = step.state.text.empty() ? state.text : m_prefix + step.state.text;
        merged.objects.insert(merged.objects.begin(), state.objects.begin(), state.objects.end());
        merged.areas.insert(merged.areas.begin(), state.areas.begin(), state.areas.end());
        state = std::move(merged);
    }
    void AddTransition(const std::vector<std::string>& names, const StateLoad& step, const std::string& event,
                       int target, int state)
    {
        const auto find = [&names](const std::string& name) {
            return static_cast<int>(std::find(names.begin(), names.end(), name) - names.begin());
        };
        TutorialCell* cell = m_tutorial->GetCell(find(step.name), GetColumn(step, event));
        if (!cell)
            return;
        const int next = find(std::to_string(target));
        *cell = {next < static_cast<int>(names.size()) ? next : -2, state, step.pause};
    }

    int GetColumn(const StateLoad& step, const std::string& event) const
    {
        const std::vector<std::string>& known = TutorialManager::Instance().GetEventNames();
        if (std::find(known.begin(), known.end(), event) != known.end())
            return m_tutorial->GetEventColumn(event.c_str());
        Log("Event not found:%s in <State> %s of %s", event.c_str(), step.name.c_str(), m_source.c_str());
        return TUTORIAL_BEGIN;
    }

    std::string m_name;
    std::string m_prefix;
    std::string m_panel;
    int m_fadeIn = 0;
    int m_fadeOut = 0;
    std::string m_source;
    std::vector<const StateLoad*> m_states;
    Tutorial* m_tutorial = nullptr;
};

const RegisterElement<TutorialLoad> tutorial("Tutorial");
const RegisterElement<StateLoad> state("State");
const RegisterElement<ObjectLoad> object("Object");
} // namespace
