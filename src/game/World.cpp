/*
 * Builds the parts that outlast a restart, wires them to each other and lends them out through
 * process(). The constructor hands many parts references to others, then settles the channel and
 * what depends on the finished members. After an update, reload() renews in place what was read
 * from the files, while accounts, player state and the connection stay untouched.
 */
#include "game/World.h"

#include <algorithm>

#include "base/Log.h"
#include "core/Texts.h"
#include "player/FeatureLock.h"

namespace shanhe {

// Members are built in the order World.h declares them, not the order written here. A new one has
// to be declared after those its constructor uses, as files come before engine and engine before
// loop.
World::World(const StartOptions& options)
    : assignments(options.settings),
      files(options.writable, options.installed),
      engine(options.engine, files),
      loop(engine.clock),
      http(loop),
      settings(files),
      config(files, assignments),
      host(config),
      clock(engine.clock),
      switches(config),
      sounds(files),
      words(config, files,
            [this](ink::HttpRequest request, ink::HttpClient::Done done) {
                return http.send(std::move(request), std::move(done));
            }),
      rules(files, assignments),
      database(options.writable / "Quillmar.unq"),
      credentials(options.writable / "account.key"),
      user(clock, rules),
      accounts(database, credentials, user, switches, engine.clock, host.platform),
      storyFlags(database, accounts),
      chatLog(database, bus, user, accounts),
      force(rules),
      tutorial(switches),
      tutorialconf(tutorial, user, switches),
      teach(bus, switches, tutorial, tutorialconf),
      tipRules(
          tips, user, force, campaign, rules,
          [this](std::string_view feature) { return lockOf(feature, user, rules, switches).open; }, bus),
      server(loop, bus, desk, switches, Envelope(host, accounts, settings, desk, engine.clock)),
      dispatcher({accounts, user, force, campaign, tutorial, tips, tipRules, chatLog, clock}, server, bus, desk),
      phone(options.phone),
      desktop(options.desktop),
      services(surroundings(), loop),
      platform(host, engine.textures, database,
               [this] {
                   // Looked up only when the player leaves, so onExit may be set after the World
                   // is built; while it is empty nothing is called.
                   if (onExit) onExit();
               }),
      payments(surroundings(), services) {
    learnChannel();
    host.installedManifest = files.installedManifest();
    engine.fonts.setStandard(Texts::kFont);
    accounts.playThrough([this](float volume) { engine.sound.setMusicVolume(volume); },
                         [this](float volume) { engine.sound.setEffectVolume(volume); });
}

// Called while members are still being built, for services and payments, so what it lists has to
// be declared before those two. Neither phone nor desktop may be null, since both are
// dereferenced.
Surroundings World::surroundings() {
    return {config,
            host,
            accounts,
            user,
            force,
            engine.clock,
            bus,
            desk,
            *phone,
            *desktop,
            [this](ink::HttpRequest request, ink::HttpClient::Done done) {
                return http.send(std::move(request), std::move(done));
            }};
}

/// One build serves many channels when the aggregated service's library is in it: only that knows which it is.
void World::learnChannel() {
    const auto isOneOf = [this](std::initializer_list<ink::Value> builds) {
        return std::ranges::find(builds, host.channel) != builds.end();
    };
    // The name is replaced only for certain pairs: "ysdk" on android is, "ysdk" on ios stays as it
    // is.
    const bool android = host.platform == "android" && isOneOf({"quicksdk", "quicksdkdl", "ysdk"});
    if (android || (host.platform == "ios" && isOneOf({"quicksdk"}))) host.channel = services.quickSdkChannel();
}

void World::reload() {
    // While one is being read, its folder couldn't be let go.
    engine.textures.forget();
    files.remount();
    engine.sound.forget();
    engine.fonts.forget();
    // Assigned into the same objects, so references to config and sounds stay good. It comes after
    // remount(), to read the new files, and before configure(), which takes the new config.
    config = Config(files, assignments);
    switches.configure(config);
    sounds = Sounds(files);
    // As in FileTree::remount(), guarded() takes what is thrown; its result isn't looked at, so
    // the restart goes on either way.
    ink::guarded("the tables of an update", [this] { rules.reload(files, assignments); });
}

Process World::process() {
    // Given by position, so the order has to follow that of Process.
    return {engine,       files, loop,     http,     settings, config,     host,    bus,      clock,    switches,
            sounds,       words, rules,    database, accounts, storyFlags, chatLog, user,     force,    tutorial,
            tutorialconf, teach, campaign, tips,     fight,    login,      server,  services, platform, payments};
}

}  // namespace shanhe
