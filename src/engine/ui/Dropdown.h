// A button that opens a list of which one entry is chosen.
#pragma once

#include "engine/Asset.h"
#include "engine/ui/Control.h"
#include "engine/ui/Text.h"

namespace engine {

class Dropdown : public Control, public PointerClick {
    COMPONENT(Dropdown, Control);

  public:
    std::vector<std::string> options;
    int value = 0;
    Ref<Text> label;             ///< shows the chosen entry
    Ref<Object> list;            ///< shown while open; must lie below
    Ref<Object> entry;           ///< within the list, copied for each option: a Button with a Text below
    Event<int> onChanged;

    void SetValue(int newValue);
    void SetValueQuietly(int newValue);
    void SetOptions(std::vector<std::string> newOptions);
    void Open();
    void Close();
    bool IsOpen() const;
    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
    bool OnCancel() override;

  protected:
    void OnCreated() override;
    void OnDisabled() override;

  private:
    void ShowChosen();
    void Fill();
    void PlaceList();
    void OnPressedAnywhere(Ref<Object> pressed);  ///< elsewhere: closes the list
    std::vector<Ref<Object>> entries_;
    float mostHeight_ = 0;       ///< of the list, as it was made
};

}  // namespace engine
