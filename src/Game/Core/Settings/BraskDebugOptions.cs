namespace Ironvale.Game;

/// <summary>
/// The game's developer switches for debug drawing, logs and shortcuts. They are set in the developer scene "Switches".
/// </summary>
public static class BraskDebugOptions
{
    private static readonly List<DebugOption> s_All = [];

    public static readonly DebugOption DrawPathfinding = Add("Draw Pathfinding", 3);
    public static readonly DebugOption CheatUnlimitedAP = Add("Cheat Unlimited AP", 4);
    public static readonly DebugOption DrawTargeting = Add("Draw Targeting", 5);
    public static readonly DebugOption CheatUnlimitedCharges = Add("Cheat Unlimited Spell Charges", 6);

    /// <summary>The argument names the battle.</summary>
    public static readonly DebugOption CheatLoadBattle = Add("Editor Cheat Load Into Battle", 7, hasArgument: true);

    public static readonly DebugOption CheatUnlimitedTime = Add("Cheat Unlimited Time", 8);
    public static readonly DebugOption CheatForceBrask = Add("Editor Cheat Force Brask", 9);
    public static readonly DebugOption CheatForceSkarn = Add("Editor Cheat Force Skarn", 10);
    public static readonly DebugOption CheatNoCooldowns = Add("Cheat No Cooldowns", 14);
    public static readonly DebugOption LogHealthChanges = Add("Log Health Changes", 15);
    public static readonly DebugOption CheatIgnoreJoinedDonationRequestTimer = Add("Cheat Ignore Joined Donation Request Timer", 16);
    public static readonly DebugOption LogScreenEvents = Add("Log Screen Events", 17);
    public static readonly DebugOption SimulateIBrow = Add("Editor Simulate iBrow", 18);
    public static readonly DebugOption DrawDeployment = Add("Draw Deployment", 19);
    public static readonly DebugOption CheatSkipOnRailsTutorial = Add("Cheat Skip Tutorial On Rails", 20);
    public static readonly DebugOption CheatSkipOffRailsTutorial = Add("Cheat Skip Tutorial Off Rails", 21);
    public static readonly DebugOption CheatSkipPrebattle = Add("Editor Cheat Skip Prebattle", 22);
    public static readonly DebugOption LogTargeting = Add("Log Targeting", 23);
    public static readonly DebugOption LogTargetSwitch = Add("Log Target Switch", 24);
    public static readonly DebugOption LogsTargetSelected = Add("Log Target Selected", 25);
    public static readonly DebugOption CheatTestReplay = Add("Editor Cheat Test Replay", 28);
    public static readonly DebugOption DrawReplay = Add("Draw Replay", 29);
    public static readonly DebugOption CheatHidePopups = Add("Cheat Hide Queued Popup", 30);
    public static readonly DebugOption GameFlowLogging = Add("Log GameFlow", 31);
    public static readonly DebugOption LoadingTimeTracking = Add("Track Loading Times", 32);
    public static readonly DebugOption SimulateRemoteContent = Add("Simulate Remote Content", 33);

    /// <summary>Sorted by name.</summary>
    public static IEnumerable<DebugOption> All => s_All.OrderBy(static option => option.Name, StringComparer.Ordinal);

    public static DebugOption? Find(string name) => s_All.Find(option => option.Name == name);

    private static DebugOption Add(string name, int index, bool hasArgument = false)
    {
        var option = new DebugOption(name, index, hasArgument);
        s_All.Add(option);
        return option;
    }
}
