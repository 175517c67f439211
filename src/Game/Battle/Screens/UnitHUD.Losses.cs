namespace Ironvale.Game.UI;

/// <summary>
/// When a squad has been beaten, the HUD shows and names it, and marks who struck the last blow. Where it fell, a small flag is left, which
/// hides nobody; only the place of a hero is pointed out.
/// </summary>
public sealed partial class UnitHUD
{
    /// <summary>For so long, whoever has beaten a squad is outlined.</summary>
    private const float CULPRIT_SECONDS = 1;

    private Hit? m_LastBlow;
    private Vector3 m_LastPlace;

    /// <summary>What a squad leaves behind. Heroes leave a flag of their own.</summary>
    [Authored] private Template? m_SquadFlag;
    [Authored] private Template m_FallenMark = null!;
    [Authored] private LossNotice m_LossNotice = null!;

    private void OnHit(Hit hit)
    {
        if (!hit.deathBlow || hit.taker is not { } lost || lost.GetTeam() == Team.Defender)
            return;
        m_LastBlow = hit;
        m_LastPlace = lost.GetDrawnPosition();
    }

    private void OnSquadLost(UnitSpawningPanel card)
    {
        if (VictoryConditions.IsDecided())
            return;
        Hit? last = m_LastBlow is { } hit && card.GetUnits().Exists(unit => unit.Exists() && unit.GetID() == hit.takerID) ? hit : null;
        m_LossNotice.Show(card, last?.giver?.GetData());
        if (last is not { } blow)
            return;
        if (card.GetUnitData()!.IsLeader())
            World.Copy(m_FallenMark).Get<FallenMark>()!.Show(m_LastPlace, card);
        else
            FXManager.Spawn(m_SquadFlag, m_LastPlace, Quaternion.Identity, parent: null, autoLifetime: true, blow.taker);
        if (blow.giver is { } culprit && culprit.GetTeam() == Team.Defender && !culprit.GetHealth().IsDead())
            CulpritOutline.Show(culprit, CULPRIT_SECONDS);
    }
}
