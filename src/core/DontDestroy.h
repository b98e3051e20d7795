// The persistent root: everything below it survives scene changes.
#pragma once

#include "core/Singleton.h"

class DontDestroy : public Singleton<DontDestroy> {
    COMPONENT(DontDestroy, Singleton);

  public:
    /// Keeps the world pose.
    void AttachObject(Ref<Object> obj);

  protected:
    void InitializeAwake() override;
};
