namespace Ironvale.Game.UI;

/// <summary>
/// When the whole crew has been beaten, the HUD says so, the squads that can land hop in the player's hand, and the ground where they may land
/// lights up.
/// </summary>
public sealed class CrewCall
{
    private const float HOP_PERIOD = 1.6f;

    private bool m_HadCrew;
    private bool m_IsAnnounced;
    private float m_Pause;

    /// <summary>Call it every frame.</summary>
    /// <param name="hand">The cards.</param>
    /// <param name="squadsOnField">How many of them are being played.</param>
    /// <param name="label">Says it, in the middle above the cards.</param>
    /// <param name="row">Holds the cards.</param>
    public void Update(APBasePanel?[] hand, int squadsOnField, DeployLabel label, RectTransform row)
    {
        m_HadCrew |= squadsOnField > 0;
        if (squadsOnField > 0 || !m_HadCrew || APBasePanel.GetSelectedPanel() != null || VictoryConditions.IsDecided())
        {
            m_Pause = 0;
            m_IsAnnounced &= squadsOnField == 0;
            return;
        }

        m_Pause -= Time.RealStep;
        if (m_Pause > 0)
            return;
        m_Pause += HOP_PERIOD;
        Call(hand, label, row);
    }

    private void Call(APBasePanel?[] hand, DeployLabel label, RectTransform row)
    {
        UnitSpawningPanel? first = null;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card || !card.CanDo())
                continue;
            first ??= card;
            card.Hop();
        }

        if (first == null)
            return;
        if (m_IsAnnounced || label.Object.Active)
            return;
        m_IsAnnounced = true;
        Announce(first, label, row);
    }

    private static void Announce(UnitSpawningPanel card, DeployLabel label, RectTransform row)
    {
        DeployZoneManager.Get()?.ShowBriefly(card.GetUnitData()!.m_DeployElement);
        label.ShowHint("Text_Battle_Nobody", card.NoticePoint with { X = row.ScreenRect.Center.X });
    }
}
