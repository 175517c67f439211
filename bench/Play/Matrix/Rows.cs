/*
 * Describes each starting situation as a name and the steps that lead to it from the base. Strings
 * among the steps become clicks through the conversion in Step, mixed with ready steps such as
 * Stall and Poor. MatrixRun plays a row's steps in order, pauses, and then plays one column's
 * event. After each played cell it enters the row again, so the steps must work repeatedly from
 * the base that Tester.Leave or StartOver brings back.
 */
using static Ironvale.Bench.Play.BaseSteps;
using static Ironvale.Bench.Play.Surprises;

namespace Ironvale.Bench.Play;

/// <summary>The situations of the matrix. Each begins at the base with nothing open.</summary>
internal static class Rows
{
    /// <summary>
    /// The BuildingContext buttons are clicked only after a step that selects or places a building,
    /// so such a step has to come before them in a row.
    /// </summary>
    private const string INFO = "BuildingContext/Frame/Buttons/Info", UPGRADE = "BuildingContext/Frame/Buttons/Upgrade";
    /// <summary>
    /// ACCEPT follows a Build step and confirms the new building. SPEED_UP follows START, since it
    /// needs an upgrade under way.
    /// </summary>
    private const string ACCEPT = "BuildingContext/Frame/Buttons/Accept", SPEED_UP = "BuildingContext/Frame/Buttons/SpeedUp";
    private const string GARRISON = "BuildingContext/Frame/Buttons/Garrison", BUY_LAND = "TooltipScreen*/Buy/Buy";
    /// <summary>
    /// Both buttons lie in the BuildingUpgrade popup, so UPGRADE must come first. FINISH is the
    /// instant way, which the rows also try while START keeps the builder busy on another turret.
    /// </summary>
    private const string START = "BuildingUpgrade/Popup/Panel/Offer/Offer/Upgrade", FINISH = "BuildingUpgrade/Popup/Panel/Offer/Offer/Finish";
    /// <summary>
    /// STORE opens the store only at the base. The same button on the world map opens the activity
    /// log, which is why that row is MAP followed by STORE.
    /// </summary>
    private const string STORE = "NonCombatHUD/LowerLeft/Left", DEFENCE = "Store/Page/Tabs/Defence", SUPPORT = "Store/Page/Tabs/Support";
    /// <summary>
    /// CARD names no particular hero, so the rows don't depend on which cards the seed's account
    /// owns.
    /// </summary>
    private const string CARDS = "NonCombatHUD/LowerLeft/Units", CARD = "Rows/Owned/Hero_*/Level", EVENTS = "NonCombatHUD/Left/Event";
    /// <summary>
    /// MAIL alone opens the calendar; the mail and the news are further tabs of the same page and
    /// need one more click.
    /// </summary>
    private const string MISSIONS = "NonCombatHUD/Left/Missions", MAIL = "NonCombatHUD/Left/Mail", PROFILE = "PlayerInfo/Plate/Crest";
    private const string RANKINGS = "NonCombatHUD/LowerRight/Ranks", PLAYER = "TrophyUserRow*", OPEN_PROFILE = "Card/Profile";
    /// <summary>
    /// YES is on the splash page that comes before the search and the form, so the rows that go
    /// further click it first.
    /// </summary>
    private const string ALLIANCES = "NonCombatHUD/LowerRight/Alliance", YES = "AllianceUI/Page/Splash/Yes", JOIN = "Summary/Join";
    /// <summary>
    /// MAP is a toggle: pressed on the world map, the same button leads back to the base, so a row
    /// takes it once.
    /// </summary>
    private const string MAP = "NonCombatHUD/LowerRight/Right", ATTACK = "Battle/Attack";

    /// <summary>
    /// Must stay above All: static initializers run in the order of the text, and rows built
    /// earlier would hold null in place of this step.
    /// </summary>
    private static readonly Step s_Camp = new(static tester =>
    {
        // The pins aren't there as soon as MAP is clicked, so the step waits for one before it
        // looks the camp up again for the click.
        tester.Controls.Await(static () => OpenCamp != null, "an open camp");
        tester.Controls.Click(OpenCamp!);
    });

    /// <summary>
    /// The order within a row matters. Stall stands just before the click whose response is to be
    /// missing, so the requests before it are still answered. Poor restarts the game, which loses
    /// selections and open pages, so it comes before the building is selected; in "upgrade, builder
    /// busy, no Oil" it comes after the first START, which still has to be paid for. MatrixRun
    /// chooses rows by case-sensitive parts of these names: "builder busy" picks four of them.
    /// </summary>
    public static Entry[] All { get; } =
    [
        new("nothing open"),
        new("turret selected", Turret),
        new("turret moved", Turret, DragToFreeGround),
        new("turret on another building", Turret, DragOntoNeighbour),
        new("turret in hand", Turret, PickUp),
        new("wall selected", WallPost),
        new("wall moved", WallPost, DragToFreeGround),
        new("pump off its store", Pump, DragToFreeGround),
        new("ruin", Turret, Ruin),
        new("building page", Turret, INFO),
        new("building page, misplaced", Turret, DragOntoNeighbour, INFO),
        new("hero post", HeroPost, GARRISON),
        new("helipad", Helipad, GARRISON),

        new("upgrade page", Turret, UPGRADE),
        new("upgrade page, headquarters", Headquarters, UPGRADE),
        new("upgrade", Turret, UPGRADE, START),
        new("upgrade, no response", Turret, UPGRADE, Stall, START),
        new("upgrade, speed up", Turret, UPGRADE, START, SPEED_UP),
        new("upgrade, no Oil", Poor, Turret, UPGRADE, START),
        new("upgrade, builder busy", Turret, UPGRADE, START, OtherTurret, UPGRADE, START),
        new("upgrade, builder busy, no Oil", Turret, UPGRADE, START, Poor, OtherTurret, UPGRADE, START),
        new("instant upgrade", Turret, UPGRADE, FINISH),
        new("instant upgrade, builder busy", Turret, UPGRADE, START, OtherTurret, UPGRADE, FINISH),

        new("new turret", STORE, DEFENCE, Build("Def_MGTurret")),
        new("new turret on another building", STORE, DEFENCE, Build("Def_MGTurret"), DragOntoNeighbour),
        new("new turret, no response", STORE, DEFENCE, Build("Def_MGTurret"), Stall, ACCEPT),
        new("new turret, builder busy", Turret, UPGRADE, START, STORE, DEFENCE, Build("Def_MGTurret")),
        new("new wall, second post", STORE, DEFENCE, Build("Def_TankTrap"), ACCEPT),
        new("new pump", STORE, SUPPORT, Build("Build_OilProd")),
        new("land offer", Land),
        new("land offer, no Metal", Poor, Land, BUY_LAND),
        new("new land", Land, BUY_LAND),
        new("new land, no response", Land, Stall, BUY_LAND),

        new("store", STORE),
        new("store, packs", STORE, "Store/Page/Tabs/Packs"),
        new("store, pack", STORE, "Store/Page/Tabs/Packs", "Packs/Offers/Pack_*"),
        new("store, resources", STORE, "Store/Page/Tabs/Resources"),
        new("store, crate", STORE, "Store/Page/Tabs/Crates", "Crates/Offers/Crate_Gold"),
        new("crates", "NonCombatHUD/LowerLeft/Crates"),
        new("cards", CARDS),
        new("card", CARDS, CARD),
        new("card, ranks", CARDS, CARD, "UnitCollectionRoom/Page/Tabs/Ranks"),
        new("free gift", "NonCombatHUD/Right/Free"),
        new("missions", MISSIONS),
        new("missions, steps", MISSIONS, "Achievements/Page/Tabs/StepsTab"),
        new("calendar", MAIL),
        new("mail", MAIL, "LoginReward/Page/Tabs/Mail"),
        new("news", MAIL, "LoginReward/Page/Tabs/News"),
        new("events", EVENTS),
        new("event store", EVENTS, "EventHub/Page/Header/Buttons/Store"),
        new("event ranking", EVENTS, "EventHub/Page/Tracks/Buttons/Ranks"),
        new("event prizes", EVENTS, "EventHub/Page/Tracks/Buttons/Prizes"),
        new("Locker", EVENTS, "EventHub/Page/Header/Buttons/Locker"),

        new("profile", PROFILE),
        new("bag", PROFILE, "PlayerProfileWithSettings/Page/Tabs/Bag"),
        new("tiers", PROFILE, "PlayerProfileWithSettings/Page/Tabs/Tiers"),
        new("settings", PROFILE, "PlayerProfileWithSettings/Page/Tabs/Settings"),
        new("language", PROFILE, "PlayerProfileWithSettings/Page/Tabs/Settings", "Game/Language"),
        new("name", PROFILE, "Player/ChangeName"),
        new("other side", PROFILE, "Player/ChangeSide"),
        new("rankings", RANKINGS),
        new("other player", RANKINGS, PLAYER, OPEN_PROFILE),
        new("other alliance", RANKINGS, PLAYER, OPEN_PROFILE, "OpenAlliance"),
        new("chat", "ChatWidget/Line"),
        new("alliances", ALLIANCES),
        new("alliance search", ALLIANCES, YES),
        new("alliance form", ALLIANCES, YES, "Page/Tabs/Create"),
        new("own alliance", ALLIANCES, YES, "Search/List/AllianceRow", JOIN),

        new("card trained, no response", CARDS, CARD, Stall, "Stage/Level/LevelUp"),
        new("card ranked up, no response", CARDS, CARD, "UnitCollectionRoom/Page/Tabs/Ranks", Stall, "Rankup/Upgrade"),
        new("Credits bought, no response", STORE, "Store/Page/Tabs/Resources", "Offers/Res_Credits1/Buy", Stall, "ResourceInfo/Popup/Panel/Buttons/Buy"),
        new("crate bought, no response", STORE, "Store/Page/Tabs/Crates", "Offers/Crate_Silver/Buy", Stall, "CargoInfo/Popup/Panel/Buttons/Buy"),
        new("crate opened, no response", "NonCombatHUD/LowerLeft/Crates", Stall, "Free/Ready/Open"),
        new("step taken, no response", MISSIONS, "Achievements/Page/Tabs/StepsTab", Stall, "Achievements/Page/Steps/Collect"),
        new("calendar gift, no response", MAIL, Stall, "Rows/Day1/Collect"),
        new("Locker drawn, no response", EVENTS, "EventHub/Page/Header/Buttons/Locker", Stall, "Buttons/Draw"),
        new("event offer bought, no response", EVENTS, "EventHub/Page/Header/Buttons/Store", Stall, "Event/Offers/Buy"),
        new("alliance joined, no response", ALLIANCES, YES, "Search/List/AllianceRow", Stall, JOIN),
        new("hero posted, no response", HeroPost, GARRISON, Stall, "GarrisonScreen/Rows/Card"),
        new("attack, no response", MAP, s_Camp, Stall, ATTACK),

        new("map", MAP),
        new("activity log", MAP, STORE),
        new("camp", MAP, s_Camp),
        new("scouting", MAP, s_Camp, ATTACK),
        new("squad", MAP, s_Camp, ATTACK, "Scout/ChooseSquad"),
    ];

    /// <summary>
    /// Null while no path ends this way, because Find then gives a default target without an
    /// object; the wait in s_Camp relies on that. Only campaign camps count, unlike in Errand,
    /// whose routes also accept PVE pins.
    /// </summary>
    private static SceneObject? OpenCamp =>
        ClickTarget.FindInUI().Find(static target => target.Object.Path.EndsWith("_Campaign/Pins", StringComparison.Ordinal)).Object;
}
