#pragma once

#include "channels/DesktopHost.h"
#include "channels/HostChannel.h"
#include "channels/Payments.h"
#include "channels/PhoneHost.h"
#include "channels/Platform.h"
#include "core/Config.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/PushCenter.h"
#include "core/ServerClock.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "core/WordServices.h"
#include "files/UserSettings.h"
#include "game/Desk.h"
#include "game/FileTree.h"
#include "net/Dispatcher.h"
#include "net/HttpClient.h"
#include "net/LoginSession.h"
#include "net/NetLoop.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "player/ChatLog.h"
#include "player/Credentials.h"
#include "player/Database.h"
#include "player/Force.h"
#include "player/StoryFlags.h"
#include "player/TeachListener.h"
#include "player/TipLogic.h"
#include "player/TipRules.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"
#include "player/User.h"
#include "rules/Campaign.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "ways/Fight.h"

namespace shanhe {

struct StartOptions {
    std::filesystem::path writable;
    std::vector<std::filesystem::path> installed;
    ink::Engine::Options engine;
    /// `path=value` each.
    std::vector<std::string> settings;
    /// The program that carries the game, with the libraries of its channel; nothing of the kind unless given.
    std::shared_ptr<PhoneHost> phone = std::make_shared<PhoneHost>();
    std::shared_ptr<DesktopHost> desktop = std::make_shared<DesktopHost>();
};

/// Owns everything that lives from the program's start to its end, in the order in which one part needs another.
class World {
 public:
    explicit World(const StartOptions& options);

    /// The player leaves; whoever runs the loop ends it.
    std::function<void()> onExit;

    /// Goes on with what lies in the files now, after an update. Nothing may be on the screen.
    void reload();

    /// For the application half, which adds its own services.
    Process process();

    const std::vector<std::string> assignments;
    FileTree files;
    ink::Engine engine;
    ink::NetLoop loop;
    ink::HttpClient http;
    ink::UserSettings settings;
    Config config;
    Host host;
    PushCenter bus;
    ServerClock clock;
    Switches switches;
    Sounds sounds;
    WordServices words;
    Rules rules;

    Database database;
    Credentials credentials;
    User user;
    Accounts accounts;
    StoryFlags storyFlags;
    ChatLog chatLog;
    Force force;
    Tutorial tutorial;
    TutorialConf tutorialconf;
    TeachListener teach;
    Campaign campaign;
    TipLogic tips;
    TipRules tipRules;

    FightParams fight;

    Desk desk;
    LoginSession login;
    ServerLink server;
    Dispatcher dispatcher;
    const std::shared_ptr<PhoneHost> phone;
    const std::shared_ptr<DesktopHost> desktop;
    HostChannel services;
    Platform platform;
    Payments payments;

 private:
    Surroundings surroundings();
    void learnChannel();
};

}  // namespace shanhe
