/*
 * Declares the switches as shared DebugOption objects, each made from a label, a number and, for
 * two of them, a text argument. The class holds no logic: code that offers a cheat, a log or a
 * debug drawing has to consult the matching field itself. The fields are readonly, so the option
 * objects stay the same while the state they carry may change. Labels and field names do not
 * always match word for word, so search for both when tracing a switch.
 */
namespace Ironvale.Game;

/// <summary>
/// The game's developer switches for debug drawing, logs and shortcuts. They are set in the developer scene "Switches".
/// </summary>
public static class BraskDebugOptions
{
    /// <summary>
    /// No two options share a number. The numbers run from 1 to 34 without 26, so a new option can
    /// continue after the last one without disturbing the others.
    /// </summary>
    public static readonly DebugOption CheatAttackerInvincible = new("Cheat Attacker Invincible", 1);
    public static readonly DebugOption CheatDefenderInvincible = new("Cheat Defender Invincible", 2);
    public static readonly DebugOption DrawPathfinding = new("Draw Pathfinding", 3);
    public static readonly DebugOption CheatUnlimitedAP = new("Cheat Unlimited AP", 4);
    public static readonly DebugOption DrawTargeting = new("Draw Targeting", 5);
    public static readonly DebugOption CheatUnlimitedCharges = new("Cheat Unlimited Spell Charges", 6);

    /// <summary>The argument names the battle.</summary>
    public static readonly DebugOption CheatLoadBattle = new("Editor Cheat Load Into Battle", 7, argType: DebugOption.ArgumentType.String);

    public static readonly DebugOption CheatUnlimitedTime = new("Cheat Unlimited Time", 8);
    /// <summary>
    /// "Editor" at the start of a label is only text here; nothing in this class limits such an
    /// option to the editor.
    /// </summary>
    public static readonly DebugOption CheatForceBrask = new("Editor Cheat Force Brask", 9);
    public static readonly DebugOption CheatForceSkarn = new("Editor Cheat Force Skarn", 10);
    public static readonly DebugOption CheatAttackDamage = new("Cheat Attacker Damage", 11);
    public static readonly DebugOption CheatDefenderDamage = new("Cheat Defender Damage", 12);
    public static readonly DebugOption CheatSkipDevStart = new("Editor Cheat Skip Dev Start", 13);
    public static readonly DebugOption CheatNoCooldowns = new("Cheat No Cooldowns", 14);
    public static readonly DebugOption LogHealthChanges = new("Log Health Changes", 15);
    public static readonly DebugOption CheatIgnoreJoinedDonationRequestTimer = new("Cheat Ignore Joined Donation Request Timer", 16);
    public static readonly DebugOption LogScreenEvents = new("Log Screen Events", 17);
    public static readonly DebugOption SimulateIBrow = new("Editor Simulate iBrow", 18);
    public static readonly DebugOption DrawDeployment = new("Draw Deployment", 19);
    /// <summary>
    /// The two tutorial parts have separate options, so setting this one does not set the other.
    /// </summary>
    public static readonly DebugOption CheatSkipOnRailsTutorial = new("Cheat Skip Tutorial On Rails", 20);
    public static readonly DebugOption CheatSkipOffRailsTutorial = new("Cheat Skip Tutorial Off Rails", 21);
    public static readonly DebugOption CheatSkipPrebattle = new("Editor Cheat Skip Prebattle", 22);
    public static readonly DebugOption LogTargeting = new("Log Targeting", 23);
    public static readonly DebugOption LogTargetSwitch = new("Log Target Switch", 24);
    public static readonly DebugOption LogsTargetSelected = new("Log Target Selected", 25);
    /// <summary>
    /// Takes a string argument, like CheatLoadBattle; the other options are declared without an
    /// argument type. The label ends in a space, which an exact comparison of labels has to
    /// include.
    /// </summary>
    public static readonly DebugOption OverridingLanguage = new("Overriding Language ", 27, argType: DebugOption.ArgumentType.String);
    public static readonly DebugOption CheatTestReplay = new("Editor Cheat Test Replay", 28);
    public static readonly DebugOption DrawReplay = new("Draw Replay", 29);
    public static readonly DebugOption CheatHidePopups = new("Cheat Hide Queued Popup", 30);
    public static readonly DebugOption GameFlowLogging = new("Log GameFlow", 31);
    public static readonly DebugOption LoadingTimeTracking = new("Track Loading Times", 32);
    public static readonly DebugOption UseMinGameResetTime = new("Cheat Game Reset Time", 33);
    public static readonly DebugOption SimulateRemoteContent = new("Simulate Remote Content", 34);
}
