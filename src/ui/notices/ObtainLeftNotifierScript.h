// Notices at the left of the screen for situations that last: raised by the code that begins one, withdrawn by the
// code that ends it. They slide in one after another, the newest on top.
#pragma once

#include <deque>

#include "core/SceneInstance.h"
#include "ui/notices/LeftNotifyData.h"

class LeftNotifierEntry;

class ObtainLeftNotifierScript : public SceneInstance<ObtainLeftNotifierScript> {
    COMPONENT(ObtainLeftNotifierScript, SceneInstance);

  public:
    Ref<Object> root;                                      ///< each child is an entry; when all are in use, notices wait
    float entrySpacing = 90;
    std::vector<PermanentNotifyData> permanentNotifyData;  ///< one for each situation; others are not told

    /// Nothing for a situation that is told already.
    void AddNotify(PermanentNotifyID id);
    void RemoveNotify(PermanentNotifyID id);
    /// A text of no situation, which goes by itself after so many real seconds. See LeftNotifyData.
    void AddNotify(const std::string& textID, const std::string& subTextID = "", const std::string& subTextString = "",
                   bool useStringID = true, PopUpType type = PopUpType::Default, Asset<Sprite> icon = {},
                   float lifetime = 3);
    bool IsNotifyExist(PermanentNotifyID id) const;
    /// Takes all off the screen. Situations that last are told anew by whoever knows of them.
    void ClearAllNotify();
    /// Slides them away without withdrawing them, or back. New ones wait meanwhile.
    void HideAllNotif(bool hide);

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    struct Shown {
        PermanentNotifyID id;
        Ref<LeftNotifierEntry> entry;
    };
    const PermanentNotifyData* Data(PermanentNotifyID id) const;
    void AdjustEntries();

    std::vector<Ref<LeftNotifierEntry>> _entries;
    std::vector<PermanentNotifyID> _told;  ///< waiting or shown
    std::deque<LeftNotifyData> _queue;     ///< waiting
    std::vector<Shown> _showingNotify;     ///< oldest first
    bool _isHidden = false;
};
