#pragma once

#include "combat/BossBaseClass.h"

/// A plain brawler, the boss of most stories. He falls like a doll, and bare hands don't impress him.
class BossNormal : public BossBaseClass {
    COMPONENT(BossNormal, BossBaseClass);

  public:
    bool isOverrideSfxTakeDamage = false;
    std::string overrideSfxTakeDamage;  ///< heard when he is hit, in place of the usual sound

    BossNormal();
    void InitializeEnemy(bool reset) override;
    void TakeDamage(int value) override;
    bool Punched(bool) override { return false; }

  protected:
    void Fall() override;

  private:
    void FallLikeADoll(bool on);
};
