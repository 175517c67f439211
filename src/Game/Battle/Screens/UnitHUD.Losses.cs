namespace Ironvale.Game.UI;

/// <summary>
/// When a squad has been beaten, the HUD shows and names it, and marks who struck the last blow. A pin with its face shows for a moment
/// where it fell.
/// </summary>
public sealed partial class UnitHUD
{
    /// <summary>For so long, whoever has beaten a squad is outlined.</summary>
    private const float CULPRIT_SECONDS = 1.5f;

    /// <summary>The blows that have felled members of squads, and where. A blast may beat several squads at once.</summary>
    private readonly List<(Hit Blow, Vector3 Place)> m_DeathBlows = [];

    /// <summary>The card of the squad that was beaten last.</summary>
    private UnitSpawningPanel? m_LastLost;

    private bool m_IsMarkExplained;

    [Authored] private Template m_FallenMark = null!;
    [Authored] private LossNotice m_LossNotice = null!;

    private void OnHit(Hit hit)
    {
        if (hit.deathBlow && hit.taker is { } lost && lost.GetTeam() == Team.Attacker)
            m_DeathBlows.Add((hit, lost.GetDrawnPosition()));
    }

    private void OnSquadLost(UnitSpawningPanel card)
    {
        if (VictoryConditions.IsDecided())
            return;
        (Hit? blow, Vector3 place) = m_DeathBlows.FindLast(IsOfSquad);
        m_DeathBlows.RemoveAll(IsOfSquad);
        m_LastLost = card;
        m_LossNotice.Show(card, blow?.giver?.GetData());
        EndangeredSquad.AnnounceLoss(LossNotice.SECONDS);
        if (blow == null)
            return;
        World.Copy(m_FallenMark).Get<FallenMark>()!.Show(place, card);
        if (blow.giver is { } culprit && culprit.GetTeam() == Team.Defender && !culprit.GetHealth().IsDead())
            AlertOutline.Show(culprit, CULPRIT_SECONDS);

        bool IsOfSquad((Hit Blow, Vector3) fallen) => card.GetUnits().Exists(unit => unit.Exists() && unit.GetID() == fallen.Blow.takerID);
    }

    /// <summary>Says once in a battle what the mark on the card of a beaten squad means, as soon as the label is free.</summary>
    private void ExplainMark()
    {
        if (m_IsMarkExplained || m_LastLost?.IsSoaked != true || m_SpawnNameText.Object.Active || APBasePanel.GetSelectedPanel() != null
            || VictoryConditions.IsDecided())
        {
            return;
        }

        m_IsMarkExplained = true;
        m_LastLost.ExplainMark();
    }
}
