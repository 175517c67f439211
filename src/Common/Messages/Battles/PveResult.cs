namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.INVASION_PVE_DONE"/>.</summary>
public class PveResult : BattleResult
{
    public required string node;
}
