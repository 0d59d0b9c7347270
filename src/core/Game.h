#pragma once

namespace ink {
class Engine;
class Files;
class HttpClient;
class NetLoop;
class UserSettings;
}  // namespace ink

namespace shanhe {

class Accounts;
class Campaign;
class Channel;
class ChannelServices;
class ChatLog;
class Config;
class Database;
class Endpoints;
struct FightParams;
class Force;
class Host;
struct LoginSession;
class Payments;
class Platform;
class PushCenter;
class Rules;
class SceneStack;
class Scenes;
class ServerClock;
class ServerLink;
class ServerList;
class Sounds;
class StoryFlags;
class SubLayers;
class Switches;
class TeachListener;
class Texts;
class TipLogic;
class Tutorial;
class TutorialConf;
class User;
class WordServices;

/// Lives from the program's start to its end, across every restart of the application.
struct Process {
    ink::Engine& engine;
    ink::Files& files;
    ink::NetLoop& net;
    ink::HttpClient& http;
    ink::UserSettings& settings;
    Config& config;
    Host& host;
    PushCenter& bus;
    ServerClock& clock;
    Switches& switches;
    Sounds& sounds;
    WordServices& words;
    Rules& rules;

    Database& database;
    Accounts& accounts;
    StoryFlags& storyFlags;
    ChatLog& chatLog;
    User& user;
    Force& force;
    Tutorial& tutorial;
    TutorialConf& tutorialconf;
    TeachListener& teach;
    Campaign& campaign;
    TipLogic& tips;

    FightParams& fight;

    LoginSession& login;
    ServerLink& server;
    ChannelServices& services;
    Platform& platform;
    Payments& payments;
};

/// Everything that a screen may ask for, handed down from scene to layer. The members of its own are made anew when the
/// application restarts in place.
struct Game : Process {
    Channel& channel;
    Texts& texts;
    Endpoints& endpoints;
    ServerList& servers;
    SceneStack& backStack;
    Scenes& scenes;
    SubLayers& layers;
};

}  // namespace shanhe
