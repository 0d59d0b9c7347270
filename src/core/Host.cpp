/*
 * Copies the settings under "host" into public members once, at construction; later changes to the
 * configuration don't reach them.
 */
#include "core/Host.h"

#include "core/Config.h"
#ifdef __APPLE__
#include <TargetConditionals.h>
#endif

namespace shanhe {
namespace {

#if defined(__ANDROID__)
constexpr char kBuiltFor[] = "android";
#elif defined(__APPLE__) && TARGET_OS_IPHONE
// Has to come before the plain __APPLE__ branch, which holds for iOS too.
constexpr char kBuiltFor[] = "ios";
#elif defined(__APPLE__)
constexpr char kBuiltFor[] = "mac";
#else
constexpr char kBuiltFor[] = "windows";
#endif

}  // namespace

Host::Host(const Config& config)
    : platform(config.text("host.platform", kBuiltFor)),
      channel(config["host.channel"]),
      extraChannel(config["host.extraChannel"]),
      packageType(config.text("host.packageType")),
      androidPackage(config.text("host.androidPackage")),
      steamId(config.text("host.steamId")),
      steamLanguage(config.text("host.steamLanguage")),
      adudid(config.text("host.adudid")),
      model(config.text("host.model")),
      macaddr(config.text("host.macaddr")),
      imei(config.text("host.imei")) {
    // Anything but a map is ignored and the member's empty map stays, so launchArgs starts out as
    // a map in either case.
    if (const ink::Value& args = config["host.launchArgs"]; args.isMap()) launchArgs = args;
}

}  // namespace shanhe
