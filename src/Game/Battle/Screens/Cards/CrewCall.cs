namespace Ironvale.Game.UI;

/// <summary>
/// The HUD calls for the next squad when the whole crew has been beaten or little is left of it, while a squad has long been alone, and for a moment
/// when all but one have fallen together: the cards that can land hop, and the ground where they may land stays lit. When none can land, the battle
/// would be over, so it warns the player while the last squad is still fighting.
/// </summary>
public sealed class CrewCall
{
    private const string CALL = "Text_Battle_NextSquad";
    private const float HOP_PERIOD = 1.6f;

    /// <summary>How many squads have to fall for that, and in how many seconds from one to the next. It is news for as long.</summary>
    private const int MANY = 2;
    private const float DISASTER_SECONDS = 7;

    /// <summary>For so long, a squad may fight alone while others could land.</summary>
    private const float SECONDS_ALONE = 5;

    private bool m_HadCrew;
    private float m_Alone;
    private bool m_IsCalling;
    private bool m_IsWarned;
    private float m_Pause;

    /// <summary>How many squads have fallen shortly after each other, and until when another one counts as well.</summary>
    private int m_Fallen;
    private double m_DisasterEnd;
    private int m_SquadsBefore;

    /// <summary>Call it every frame.</summary>
    /// <param name="hand">The cards.</param>
    /// <param name="squadsOnField">How many of them are being played.</param>
    /// <param name="label">Says it, above the first card that can land.</param>
    public void Update(APBasePanel?[] hand, int squadsOnField, DeployLabel label)
    {
        m_HadCrew |= squadsOnField > 0;
        CountLosses(squadsOnField);
        if (m_IsWarned && squadsOnField != 1)
        {
            m_IsWarned = false;
            label.EndWarning();
        }

        if (squadsOnField == 1 && !m_IsWarned && !label.Object.Active && !VictoryConditions.IsDecided())
            WarnOfEnd(hand, label);
        bool isHandBusy = APBasePanel.GetSelectedPanel() != null;
        m_Alone = squadsOnField == 1 && !isHandBusy && Array.Exists(hand, CanLand) ? m_Alone + Time.Step : 0;
        bool isDisaster = squadsOnField <= 1 && m_Fallen >= MANY && Time.Now < m_DisasterEnd;
        bool isNeeded = isDisaster || m_Alone >= SECONDS_ALONE || IsSpent(hand);
        if (!isNeeded || !m_HadCrew || isHandBusy || VictoryConditions.IsDecided())
        {
            m_Pause = 0;
            if (m_IsCalling)
                label.EndHint(CALL);
            m_IsCalling = false;
            return;
        }

        m_Pause -= Time.RealStep;
        if (m_Pause > 0)
            return;
        m_Pause += HOP_PERIOD;
        Call(hand, label);
    }

    private void CountLosses(int squadsOnField)
    {
        if (squadsOnField < m_SquadsBefore)
        {
            m_Fallen = m_SquadsBefore - squadsOnField + (Time.Now < m_DisasterEnd ? m_Fallen : 0);
            m_DisasterEnd = Time.Now + DISASTER_SECONDS;
        }

        m_SquadsBefore = squadsOnField;
    }

    /// <summary>Whether nobody is left on the field who could fight on for long.</summary>
    private static bool IsSpent(APBasePanel?[] hand) =>
        Array.TrueForAll(hand, static panel => panel is not UnitSpawningPanel card || !card.IsSpawned() || card.IsWeak);

    private static bool CanLand(APBasePanel? panel) => panel is UnitSpawningPanel card && card.CanDo();

    private void WarnOfEnd(APBasePanel?[] hand, DeployLabel label)
    {
        UnitSpawningPanel? last = null;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card)
                continue;
            if (card.CanDo())
                return;
            if (card.IsHalfBeaten)
                last = card;
        }

        if (last == null)
            return;
        m_IsWarned = true;
        last.Warn();
        label.Warn("Text_Battle_LastSquad", last);
    }

    private void Call(APBasePanel?[] hand, DeployLabel label)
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
        m_IsCalling = true;
        DeployZoneManager.Get()?.ShowBriefly(first.GetUnitData()!.m_DeployElement);
        label.KeepHint(CALL, first.NoticePoint);
    }
}
