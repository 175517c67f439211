namespace Ironvale.Game;

/// <summary>Shows its object only if that team caused the effect, so that the player can tell their own circles from the enemy's.</summary>
public sealed class FXTeam : FXInterface
{
    public Team m_Team = Team.Attacker;

    /// <returns>The team that caused an effect.</returns>
    internal static Team GetCause(EngineObject? owner) => owner switch
    {
        Unit unit => unit.GetTeam(),
        Projectile projectile => BraskUtil.GetEnemyTeam(projectile.GetTeam()),
        BaseSpell spell => spell.GetTeam(),
        _ => Team.Attacker,
    };

    protected override void OnPlay(EngineObject? owner) => Object.Active = m_Team == GetCause(owner);
}
