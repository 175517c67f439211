namespace Ironvale.Game;

/// <summary>One statistic on a profile.</summary>
public sealed class PlayerStat : Behaviour
{
    public enum PlayerStats
    {
        Wins,
        ThreeStarVictories,
        HighestTrophies,
        Defenses,
        MostUsed,
        Unlocked,
        Donations,
        ControlledBases,
    }

    [Authored] public Text? Header { get; private set; }
    [Authored] public Text? Value { get; private set; }

    public void Init(PlayerStats stat, string value)
    {
        LocUtil.LocalizeAndAssignText(Header, stat);
        LocUtil.AssignText(Value, value);
    }
}
