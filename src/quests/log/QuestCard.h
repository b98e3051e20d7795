#pragma once

#include "engine/ui/Sprite.h"
#include "engine/World.h"

namespace engine {
class Image;
class Slider;
}  // namespace engine
class UITextLanguage;
struct QuestNPC;
using namespace engine;

ENUM(QuestCardStatus, Active = 0, Upcoming = 1, Inactive = 2, Invisible = 3);  ///< Inactive: done

/// A quest in the journal.
class QuestCard : public Component {
    COMPONENT(QuestCard, Component);

  public:
    Ref<Image> npcIcon;  ///< a silhouette while the quest is a secret
    Ref<UITextLanguage> questName, questDescription;
    std::vector<Ref<Image>> objectiveImages;
    Ref<Object> progressPanel;          ///< holds the next two
    Ref<UITextLanguage> questProgress;  ///< "1/3"
    Ref<Slider> questProgressBar;
    Ref<Object> dayTimeImage, nightTimeImage;  ///< when it can be done
    Ref<Object> inactivePanel;                 ///< over one that is done
    Ref<Object> markQuestButton, trackedIndicator;
    Ref<Object> objectiveProgressPanel;
    Ref<Object> levelLockedPanel;  ///< in its place until the player's level suffices
    Ref<UITextLanguage> levelLockedText;

    void AssignCard(const QuestNPC& quest, const Asset<Sprite>& chainIcon);
    void UpdateStatus(QuestCardStatus newStatus);
    void UpdateProgress();
    void SetTrackedIndicator();  ///< whether the player follows it
    void OnMarkClicked();
    const std::string& QuestID() const { return questID; }

  private:
    void ShowIcons(const std::vector<Asset<Sprite>>& icons);
    const QuestNPC& Quest() const;

    std::string questID;
    QuestCardStatus CurrentStatus = QuestCardStatus::Invisible;
    bool canBeMarked = false;
};
