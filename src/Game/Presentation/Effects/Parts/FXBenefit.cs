namespace Ironvale.Game;

/// <summary>Chooses the model of a badge by whether its news is good for the player: what hampers an enemy is.</summary>
public sealed class FXBenefit : FXInterface
{
    [Authored] private Model? m_Good, m_Bad;

    /// <summary>Whether it is good for the owner of the effect.</summary>
    [Authored] private bool m_Helps;

    public static bool IsGood(EngineObject? owner, bool helps) => FXTeam.GetCause(owner) == Team.Attacker == helps;

    protected override void OnPlay(EngineObject? owner) => Get<SkinnedRenderer>()!.Model = IsGood(owner, m_Helps) ? m_Good : m_Bad;
}
