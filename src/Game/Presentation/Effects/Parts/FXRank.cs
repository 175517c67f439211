namespace Ironvale.Game;

/// <summary>
/// Makes part of a shot smaller unless the player has to see it: it flies at their own side or at the army's target, or a hero fired it.
/// </summary>
public sealed class FXRank : FXInterface
{
    private const float LESSER = .75f;

    private Vector3 m_Scale;

    public override void OnInitialize() => m_Scale = Transform.LocalScale;

    protected override void OnPlay(EngineObject? owner) => Transform.LocalScale = m_Scale * (owner is Projectile shot && !Leads(shot) ? LESSER : 1);

    private static bool Leads(Projectile shot) =>
        shot.GetTeam() == Team.Attacker
        || (shot.GetTarget() is { } target && TargetMark.IsOn(target))
        || (shot.GetGiver()?.GetData() is SoldierData giver && giver.IsLeader());
}
