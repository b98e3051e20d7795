#pragma once

/// Frees what nobody uses when the device asks for memory back.
struct LowMemoryHandler {
    /// Once in each world.
    static void Init();
    static void OnLowMemory();
};
