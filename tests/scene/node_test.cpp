/*
 * Builds small node trees in memory and checks how nodes are placed, searched, shown and
 * destroyed, and how they keep attributes. NodeTest owns just the root and hangs further nodes
 * below it with Add(), so releasing the root after a test ends the whole tree. Expected positions
 * are worked out by hand and compared with ExpectNear(), while lists of search results are
 * compared by name. Two tests need no tree: one covers name patterns, the other the copying of
 * attribute lists.
 */
#include "core/Signal.h"
#include "core/math/rect.h"
#include "scene/Model.h"
#include "scene/PositionNode.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <numbers>

namespace {
// A tree of nodes without a renderer. It is destroyed after the test.
class NodeTest : public testing::Test
{
protected:
    // Nodes are counted by reference, so the root is given up with Release() and not with delete.
    struct Releaser {
        void operator()(TransformNode* node) const { node->Release(); }
    };
    // The returned pointer is only borrowed: the node is destroyed with its parent unless a test
    // has called AddRef().
    template <class T>
    T* Add(TransformNode* parent, const char* name)
    {
        T* node = new T;
        node->SetName(name);
        node->JoinTree(parent);
        return node;
    }
    TransformNode* Add(TransformNode* parent, const char* name) { return Add<TransformNode>(parent, name); }

    std::unique_ptr<TransformNode, Releaser> m_owner{new TransformNode};
    // Members are initialised in the order of their declaration, so this line must stay below
    // m_owner.
    TransformNode* m_root = m_owner.get();
};

// Shows when nodes are really destroyed, because s_alive follows the constructor and the
// destructor.
class CountedNode : public TransformNode
{
public:
    static inline int s_alive = 0;
    CountedNode() { ++s_alive; }

protected:
    ~CountedNode() override { --s_alive; }
};

// The tolerance absorbs rounding: the sine and cosine of a float angle such as pi / 2 aren't
// exact.
void ExpectNear(math::vector2 actual, math::vector2 expected)
{
    EXPECT_NEAR(actual.x, expected.x, 1e-3f);
    EXPECT_NEAR(actual.y, expected.y, 1e-3f);
}

std::vector<std::string> Names(const std::vector<TransformNode*>& nodes)
{
    std::vector<std::string> names;
    for (const TransformNode* node : nodes)
        names.push_back(node->GetName());
    return names;
}
} // namespace

// A ? stands for exactly one character and a * for any number, including none. With "*abc" and
// "ababc", a first try reads "ab" and then fails at the second "a", so the search must start again
// further right. A null pattern matches a null name but not an empty one.
TEST(WildcardMask, MatchesNames)
{
    struct Case {
        const char* pattern;
        const char* name;
        bool match;
    };
    for (const Case& c : {
             Case{"door", "door", true},
             {"door", "doors", false},
             {"door", "doo", false},
             {"Door", "door", false},
             {"*", "", true},
             {"*", "door", true},
             {"", "", true},
             {"", "door", false},
             {"d?or", "door", true},
             {"d?or", "dor", false},
             {"door*", "door", true},
             {"door*", "door_2", true},
             {"*_2", "door_2", true},
             {"*_2", "door_22", false},
             {"*x", "xyx", false},
             {"a*b*c", "aXbYc", true},
             {"*item?_*", "an_item3_x", true},
             {"*abc", "ababc", true},
             {"*ab*", "aab", true},
             {nullptr, nullptr, true},
             {nullptr, "", false},
             {"*", nullptr, false},
         })
        EXPECT_EQ(WildcardMask(c.pattern).Match(c.name), c.match)
            << (c.pattern ? c.pattern : "null") << " / " << (c.name ? c.name : "null");
}

// The scale turns (10, 0) into (20, 0), the quarter turn makes that (0, 20), and the parent's
// position gives (100, 70). Turning before scaling would give (100, 80) instead.
TEST_F(NodeTest, ScalesThenTurnsThenMoves)
{
    TransformNode* parent = Add(m_root, "parent");
    parent->SetPosition({100, 50});
    parent->SetScale({2, 3});
    parent->SetRotation(std::numbers::pi_v<float> / 2);
    TransformNode* child = Add(parent, "child");
    child->SetPosition({10, 0});
    ExpectNear(child->GetWorldPosition(), {100, 70});

    // If the parent changes, a position that was calculated before must change too.
    parent->SetPosition({0, 0});
    ExpectNear(child->GetWorldPosition(), {0, 20});
}

TEST_F(NodeTest, CanKeepItsWorldPositionUnderANewParent)
{
    TransformNode* parent = Add(m_root, "parent");
    parent->SetPosition({100, 0});
    parent->SetScale({2, 2});
    TransformNode* node = Add(m_root, "node");
    node->SetPosition({300, 40});

    node->AttachTo(parent, true);
    ExpectNear(node->GetWorldPosition(), {300, 40});
    // The local position is the world distance divided by the parent's scale: (300 - 100) / 2 =
    // 100 and 40 / 2 = 20.
    ExpectNear(node->GetPosition(), {100, 20});
    // Without keeping the world position, the local (100, 20) stays and is now read relative to
    // the root.
    node->AttachTo(m_root, false);
    ExpectNear(node->GetWorldPosition(), {100, 20});
}

// A scale of zero can't be undone by dividing. The conversion then leaves the scale out, so only
// the distance counts: (15 - 10, 30 - 10) = (5, 20).
TEST_F(NodeTest, ConvertsPositionsForAParentWithAScaleOfZero)
{
    TransformNode* frame = Add(m_root, "frame");
    frame->SetPosition({10, 10});
    frame->SetScale({0, 0});
    TransformNode* node = Add(m_root, "node");
    node->SetPosition({15, 30});
    ExpectNear(node->GetPositionIn(frame), {5, 20});
    TransformNode* child = Add(frame, "child");
    child->SetWorldPosition({12, 13});
    ExpectNear(child->GetPosition(), {2, 3});
}

TEST_F(NodeTest, APositionNodePassesOnlyItsPositionToItsChildren)
{
    TransformNode* parent = Add(m_root, "parent");
    parent->SetScale({2, 2});
    parent->SetRotation(1);
    auto* place = Add<PositionNode>(parent, "place");
    place->SetPosition({30, 0});
    TransformNode* child = Add(place, "child");
    child->SetPosition({5, 5});
    // The offset stays (5, 5) although the grandparent doubles sizes and is turned by one radian.
    ExpectNear(child->GetWorldPosition() - place->GetWorldPosition(), {5, 5});
}

TEST_F(NodeTest, FindsNodesNewestFirst)
{
    TransformNode* a = Add(m_root, "box_a");
    Add(a, "lid");
    TransformNode* b = Add<Model>(m_root, "box_b");
    Add<Model>(b, "lid");

    EXPECT_EQ(m_root->FindChild("box_*"), b);
    EXPECT_EQ(m_root->FindChild("lid")->GetParent(), b);
    // Each node is followed by its own descendants before the next older sibling comes, so the
    // first "lid" is the one in box_b.
    EXPECT_THAT(Names(m_root->FindChildren("*")), testing::ElementsAre("box_b", "lid", "box_a", "lid"));
    EXPECT_THAT(Names(m_root->FindChildren("box_?", false)), testing::ElementsAre("box_b", "box_a"));

    // Each node of the path must have the requested class.
    EXPECT_TRUE(m_root->FindChildByPath<Model>("box_b/lid"));
    // This fails at box_a, which is a plain TransformNode. The same path without a class succeeds
    // in the next line.
    EXPECT_FALSE(m_root->FindChildByPath<Model>("box_a/lid"));
    EXPECT_TRUE(m_root->FindChildByPath("box_a/lid"));
    EXPECT_FALSE(m_root->FindChildByPath("box_a/handle"));
    EXPECT_FALSE(m_root->FindChildByPath(""));
}

TEST_F(NodeTest, IsVisibleOnlyIfItsParentsAre)
{
    TransformNode* parent = Add(m_root, "parent");
    Model* model = Add<Model>(parent, "model");
    EXPECT_TRUE(model->IsVisible(true));

    parent->SetVisible(false);
    EXPECT_FALSE(model->IsVisible());
    // ShowChilds lets the children appear although the parent itself stays hidden.
    parent->SetShowChilds(true);
    EXPECT_TRUE(model->IsVisible());

    // Even a transparent node counts as visible if its parent has ShowChilds.
    model->SetColor(0x00FFFFFF, TransformNode::ColorAndAlpha);
    EXPECT_TRUE(model->IsVisible(true));
    parent->SetShowChilds(false);
    parent->SetVisible(true);
    EXPECT_TRUE(model->IsVisible());
    // The argument true makes transparency count as well, and the alpha of the model is still 0.
    EXPECT_FALSE(model->IsVisible(true));
}

TEST_F(NodeTest, SendsASignalWhenItsVisibilityIsSet)
{
    struct Listener {
        TransformNode* node = nullptr;
        void OnVisibility(SignalArgument argument) { node = argument.As<TransformNode>(); }
    } listener;
    // The slot is declared after the listener, so it is destroyed first and never outlives the
    // object that it calls.
    SignalSlot slot;
    slot.Connect(SIGNAL_NODE_VISIBILITY, &listener, &Listener::OnVisibility);
    // A new node is visible already, so the signal must come even if the call changes nothing.
    m_root->SetVisible(true);
    EXPECT_EQ(listener.node, m_root);
}

TEST_F(NodeTest, HeldChildrenOutliveTheirParent)
{
    TransformNode* parent = Add(m_root, "parent");
    auto* held = Add<CountedNode>(parent, "held");
    Add<CountedNode>(held, "below");
    Add<CountedNode>(parent, "lost");
    held->AddRef();
    // This reference only watches: it doesn't keep the parent alive, and it becomes empty when the
    // parent is destroyed.
    const ref<TransformNode> lookedOn(parent);

    parent->Release();
    EXPECT_FALSE(lookedOn);
    EXPECT_FALSE(m_root->GetFirstChild());
    // Of the three counted nodes, "lost" is gone. "held" survives through its extra reference and
    // keeps "below" alive.
    EXPECT_EQ(CountedNode::s_alive, 2);
    EXPECT_EQ(held->GetParent(), nullptr);
    held->Release();
    EXPECT_EQ(CountedNode::s_alive, 0);
}

TEST_F(NodeTest, CannotBecomeItsOwnDescendant)
{
    TransformNode* parent = Add(m_root, "parent");
    TransformNode* child = Add(parent, "child");
    // The call must be refused without changing the tree, or both nodes would form a ring that is
    // cut off from the root.
    parent->AttachTo(child);
    EXPECT_EQ(parent->GetParent(), m_root);
    EXPECT_TRUE(child->IsDescendantOf(m_root));
}

TEST_F(NodeTest, DynamicParentsMakeDynamicChildren)
{
    TransformNode* parent = Add(m_root, "parent");
    TransformNode* child = Add(parent, "child");
    // The second argument decides whether existing children are changed too. With false, "child"
    // stays as it was, while nodes that join later take the state of the parent.
    parent->SetDynamic(true, false);
    EXPECT_TRUE(Add(parent, "new")->IsDynamic());
    // The parent is already dynamic, so this call has no effect on its children.
    parent->SetDynamic(true, true);
    EXPECT_FALSE(child->IsDynamic());
}

TEST_F(NodeTest, AttributesKeepTheirType)
{
    EXPECT_EQ(m_root->GetAttributeInt("none"), -1);
    EXPECT_EQ(m_root->GetAttributeFloat("none"), -1);
    EXPECT_EQ(m_root->GetAttributeString("none"), nullptr);

    m_root->SetAttributeInt("number", 7);
    m_root->SetAttributeFloat("number", 1.0f);
    EXPECT_TRUE(m_root->HasIntAttribute("number"));
    // An attribute that exists as an integer stays one. The float is stored as its bits, and
    // 0x3F800000 is the bit pattern of 1.0f.
    EXPECT_EQ(m_root->GetAttributeInt("number"), 0x3F800000);
    EXPECT_EQ(m_root->GetAttributeString("number"), nullptr);

    m_root->SetAttributeString("text", "12 keys");
    EXPECT_TRUE(m_root->HasStringAttribute("text"));
    // A text is read as a number up to the first character that doesn't fit, so "12 keys" gives
    // 12.
    EXPECT_EQ(m_root->GetAttributeInt("text"), 12);
    EXPECT_EQ(m_root->GetAttributeFloat("text"), 12.0f);
    m_root->SetAttributeInt("text", 3);
    EXPECT_FALSE(m_root->HasStringAttribute("text"));
    EXPECT_EQ(m_root->GetAttributeInt("text"), 3);
}

TEST(Attributes, ACopyContainsTheWholeList)
{
    AttributeList list = std::make_unique<ATTRIBUTE_DESCRIPTOR>("last");
    list->SetText("door");
    list->next = std::make_unique<ATTRIBUTE_DESCRIPTOR>("first");
    // The copy must own its text and its following entries. Otherwise the change to "window" below
    // would show up in it.
    const AttributeList copy = CopyAttributes(list);
    list->SetText("window");
    EXPECT_STREQ(copy->GetText(), "door");
    ASSERT_TRUE(copy->next);
    EXPECT_EQ(copy->next->name, "first");
    EXPECT_FALSE(copy->next->next);
}
