using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Lands squads in waves on the weakest side, and later ones behind those that fight.</summary>
internal sealed class LandingTactic : ITactic
{
    /// <summary>Squads that a wave has at least, where the player can pay them.</summary>
    private const int WAVE = 2;

    /// <summary>The time left when waiting no longer pays.</summary>
    private const float LAST_CALL = 30;

    /// <summary>Squads that fall sooner than this are beyond help.</summary>
    private const float LAST_SECONDS = 12;

    /// <summary>Seconds from the start during which the view can still open at the landing instead of moving there.</summary>
    private const float OPENING = .5f;

    private readonly LandingGround m_Ground = new();
    private int m_WaveLeft;

    public bool TryPlay(IReadOnlyList<APBasePanel> cards, UnitHUD hud, Battlefield field)
    {
        SoldierData[] waiting =
            [.. hud.GetPanels().OfType<UnitSpawningPanel>()
                .Where(static card => !card.InProgress()).Select(static card => card.GetUnitData()).OfType<SoldierData>()];
        foreach (UnitSpawningPanel card in cards.OfType<UnitSpawningPanel>().OrderByDescending(card => GetUrgency(card.GetUnitData()!, field)))
        {
            SoldierData squad = card.GetUnitData()!;
            if ((IsHealer(squad) && field.Friends.Count < 2) || ShouldWait(squad, waiting, field))
                continue;
            Vector3? place = m_Ground.Choose(squad, field);
            if (!CardPlayer.Play(card, place))
                continue;
            if (BattleTimer.Get()!.GetBattleTotalTime() < OPENING)
                hud.ShowLanding(place!.Value);
            m_WaveLeft--;
            return true;
        }

        return false;
    }

    private static bool IsHealer(SoldierData squad) => !squad.CanAttack();

    /// <summary>The sturdy go first and draw the fire; a healer is due when somebody is wounded.</summary>
    private static float GetUrgency(SoldierData squad, Battlefield field)
    {
        if (!IsHealer(squad))
            return squad.m_HP * squad.m_Instances;
        int wounded = field.Friends.Count(static friend => Battlefield.IsWounded(friend, .7f));
        return wounded > 2 ? float.MaxValue : 0;
    }

    /// <summary>
    /// Single squads fall one after another, so a beaten player saves up for a new wave; points return fastest on an empty field. Until
    /// then one squad must stay affordable, or the battle is lost.
    /// </summary>
    private bool ShouldWait(SoldierData squad, SoldierData[] waiting, Battlefield field)
    {
        if (m_WaveLeft > 0 || BattleTimer.Get()!.GetRemainingTime() < LAST_CALL)
            return false;
        ActionPoints points = ActionPoints.Get()!;
        int reserve = points.GetActionPoints() - squad.m_CostAP;
        if (field.Front != null)
            return reserve < waiting.Min(static card => card.m_CostAP) && field.GetSecondsToLive() < LAST_SECONDS;
        int price = waiting.OrderByDescending(card => GetUrgency(card, field)).Take(WAVE).Sum(static card => card.m_CostAP);
        if (points.GetActionPoints() < Math.Min(price, points.GetMaxActionPoints()))
            return true;
        m_WaveLeft = WAVE;
        return false;
    }
}
