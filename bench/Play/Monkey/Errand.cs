/*
 * Leads a monkey towards distant pages by naming, for each step, a pattern for the targets to
 * click. FindNext tests the steps from last to first against texts such as "Base
 * NonCombatHUD/LowerRight/Right" and returns all targets of the first step that matches, or an
 * empty list. No progress is stored: when a page closes, the route falls back to an earlier step
 * that is on screen.
 */
using System.Text.RegularExpressions;

namespace Ironvale.Bench.Play;

/// <summary>The route to a place that lies too many clicks away for chance alone.</summary>
/// <param name="Destination">One of the <see cref="ProgressWatch.Places"/>; null to repeat the last steps until the time is up.</param>
/// <param name="Route">Patterns for the mode and path of each target on the way.</param>
internal sealed record Errand(string? Destination, params string[] Route)
{
    /// <summary>
    /// Both mean the same button; only the mode in front tells them apart. At the base TO_BASE
    /// finds nothing, so a route that starts with it goes on with its next step.
    /// </summary>
    private const string TO_MAP = "^Base .*LowerRight/Right", TO_BASE = "^WorldMap .*LowerRight/Right";
    /// <summary>
    /// Holds in any mode, but only for the button itself, at least one level below the screen. It
    /// stands late in a route so that an open confirmation is answered before the page behind it.
    /// </summary>
    private const string PAY = "^\\w+ (ConfirmationScreen|HardCurrencyConfirm|NeedCurrency)/.*/(Confirm|Buy|Ok|FromStock)$";
    /// <summary>
    /// Last in its routes, so a running reveal is clicked through before anything else.
    /// </summary>
    private const string REVEAL = "GachaCanvas/Stage/(Reveal|Final/Buttons)";

    /// <summary>
    /// The third step has alternatives, and FindNext returns the matches of all of them together.
    /// Conversation/Next is last so that a conversation is dealt with before the squad.
    /// </summary>
    private static readonly string[] s_IntoBattle =
        ["Battle/Attack", "Scout/ChooseSquad", "/Leaders/|/Others/|Slots/Battle|Slots/Resupply", "Conversation/Next"];

    /// <summary>
    /// Replay and s_IntoBattle must stay above All, whose initializer reads them; below it they
    /// would still be null.
    /// </summary>
    public static Errand Replay { get; } =
        new("ReplayHUD", TO_MAP, "^WorldMap .*LowerLeft/Left", "ActivityLog/.*/Rows/", "Rows/PVP", "ActivityLogInfo/.*/Replay", "BattleRewards/Buttons/Map");

    /// <summary>
    /// A destination may have several routes, as UnitHUD has through a camp or a detected invasion.
    /// LowerLeft/Left is tied to a mode where it is used, because it opens the store at the base
    /// and the activity log on the map.
    /// </summary>
    public static Errand[] All { get; } =
    [
        new("UnitHUD", [TO_MAP, "_(Campaign|PVE)/Pins", .. s_IntoBattle]),
        new("UnitHUD", [TO_MAP, "^WorldMap .*LowerLeft/Left", "Rows/InvasionDetected", "_PVP/Pins", .. s_IntoBattle]),
        new("UnitCollectionRoom", "LowerLeft/Units", "Rows/Owned/"),
        new("Achievements", "Left/Missions"),
        new("CargoMenu", TO_BASE, "LowerLeft/Crates"),
        new("BundleInfo", TO_BASE, "^Base .*LowerLeft/Left", "Store/Page/Tabs/Packs", "Offers/.*/Buy$"),
        new("BuyoutGacha", "/Event$", "Buttons/Locker"),
        Replay,
        new("BuildingUpgrade", TO_BASE, "^Base [BS](Build|Def)_", "Buttons/Upgrade"),
        new("GarrisonScreen", TO_BASE, "^Base [BS](Build|Def)_", "^Base .*_(Helipad|Barracks|Bunker|HQ)", "Buttons/(Garrison|Hero)"),
        new("BuildingContext", TO_BASE, "^Base .*LowerLeft/Left", "Store/Page/Tabs/(Defence|Support)|Offers/.*/Build$"),
        new("DonationUnitSelector", "LowerRight/Alliance", "Search/List/Window", "Summary/(Join|Ask)$"),
        new("PlayerProfileWithSettings", "Plate/Crest"),
        new("AllianceInfo", "LowerRight/Ranks", "TrophyUserRow", "Card/Profile$", "OpenAlliance$"),
        new(null, TO_BASE, "LowerLeft/Crates", "CargoMenu/Page/.*/(Unlock|UnlockNow|Open)$", "CargoMenuInfo/.*/Buttons/", PAY, REVEAL),
        new(null, TO_BASE, "^Base .*LowerLeft/Left", "Store/Page/(Tabs/|.*/Buy$)", "(Bundle|Cargo|Resource)Info/.*/Buy$", PAY, REVEAL),
        new(null, "/Event$", "Header/Buttons/Locker", "BuyoutGacha/.*/Buttons/", PAY, REVEAL),
        new(null, "/Event$", "EventHub/.*/Buttons/", "EventProgression/.*/Buttons/", PAY, REVEAL),
        new(null, "LowerLeft/Units", "Rows/Owned/", "LevelUp$|Rank|Resupply", PAY),
        new(null, TO_MAP, "_(Campaign|PVE)/Pins", "Battle/Attack", "Scout/ChooseSquad", "UnitSelection/.*/(Saved|Slots|Leaders|Others)/", PAY),
        new(null, "Left/Mail", "LoginReward/.*(Collect|Row|Tabs/)", REVEAL),
        new(null, "Left/Missions", "Achievements/.*(Collect|Tabs/)", REVEAL),
        new(null, "LowerRight/Alliance", "AllianceUI/Page/(Splash/Yes|Search/List|Home/)", "Summary/(Join|Ask)$", "AllianceUI/.*/Buy$", PAY),
        new(null, "Plate/Crest", "Player/(Switch|ChangeSide)$", "(OtherSide|ConfirmationScreen)/.*/Confirm$"),
    ];

    /// <summary>The targets of the latest step that is on screen.</summary>
    public List<ClickTarget> FindNext(List<ClickTarget> targets) =>
        Enumerable.Reverse(Route).Select(step => targets.FindAll(target => Regex.IsMatch($"{GameFlowManager.GetMode()} {target.Object.Path}", step)))
            .FirstOrDefault(static found => found.Count > 0) ?? [];
}
