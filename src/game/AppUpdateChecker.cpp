/*
 * Waits, then calls the phone's update check, with one flag for the whole run to keep it from
 * repeating.
 */
#include "game/AppUpdateChecker.h"

#include "engine/Log.h"
#include "platform/Application.h"
#include "platform/PhoneBridge.h"

/// The check was made in this run.
static engine::PerWorld<bool> sudahDicekSesiIni{false};

engine::Routine AppUpdateChecker::CekSetelahJeda() {
    if (*sudahDicekSesiIni) co_return;
    co_await engine::RealSeconds(5);
    // The flag is read again because another call may have got through during the wait.
    if (*sudahDicekSesiIni || !engine::Application::Get().IsInternetReachable()) co_return;
    sudahDicekSesiIni = true;
    std::string failure = engine::PhoneBridge::Get().CallWithActivity("com.sorvenda.update.InAppUpdate", "cek");
    if (!failure.empty()) engine::log::Warning("[AppUpdateChecker] {}", failure);
}
