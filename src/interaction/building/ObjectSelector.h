// A builder's tool: a menu of all items, to see how each stands, hangs and fits. The scene BuildMenu has it:
//
//     ./play --scene BuildMenu
//
// No scene of the game carries it; there, things come to the placer through the player's hand.
#pragma once

#include "engine/World.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace BuildSystem {

using namespace engine;

class BuildItem;
class ObjectPlacer;
class ObjectSelector;

/// One item of the menu.
class BuilderObjectUI : public Component {
    COMPONENT(BuilderObjectUI, Component);

  public:
    Ref<Text> itemName;     ///< its id
    Ref<Image> itemImage;
    Ref<Object> borderImg;  ///< shown round the chosen one

    void SetUp(const Asset<BuildItem>& item);
    void Select(bool chosen);
};

/// Beside an ObjectPlacer.
class ObjectSelector : public Component {
    COMPONENT(ObjectSelector, Component);

  public:
    std::string folder = "Build Items";  ///< all items below it are in the menu
    Asset<Template> objTemplate;         ///< a BuilderObjectUI
    Ref<Object> menu, ButtonsParent;
    Ref<Object> menuList;                ///< what goes when the menu is folded
    Ref<Text> CollapseMenuButtonText;
    bool collapseAfterSelect = false;
    std::string activeKey = "key:E", CollapseMenuKey = "key:Q", placeKey = "mouse:Left", rotateKey = "mouse:Right";

    Event<int> OnItemSelect;
    Event<bool> OnMenuToggle;
    Event<bool> OnMenuCollapse;          ///< false: it covers a part of the picture

    bool IsOpen() const { return isOpen; }
    /// The menu, and with it the ghost of the chosen thing. The key opens and closes the menu alone.
    void Toggle(bool open);
    void CollapseMenu();
    /// Off, neither key nor ghost works.
    void Enable(bool on);
    void UseItem(int index);
    void Place();  ///< one more of it, where its ghost stands

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void ToggleUI(bool open);
    void SetIsCollapsed(bool collapsed);

    std::vector<Asset<BuildItem>> items;
    std::vector<Ref<BuilderObjectUI>> buttons;
    Ref<ObjectPlacer> objPlacer;
    int chosen = -1;
    bool isOpen = false, isCollapsed = false, isActive = true;
};

}  // namespace BuildSystem
