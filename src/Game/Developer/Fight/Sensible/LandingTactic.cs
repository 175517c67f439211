using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Lands squads in waves on the weakest side, and later ones behind those that fight.</summary>
internal sealed class LandingTactic : ITactic
{
    /// <summary>Squads that a wave has at least, where the player can pay them.</summary>
    private const int WAVE = 2;

    /// <summary>The time left when waiting no longer pays.</summary>
    private const float LAST_CALL = 30;

    private readonly LandingGround m_Ground = new();
    private int m_WaveLeft;

    public bool TryPlay(IReadOnlyList<APBasePanel> cards, UnitHUD hud, Battlefield field)
    {
        UnitSpawningPanel[] squads = [.. cards.OfType<UnitSpawningPanel>().OrderByDescending(card => GetUrgency(card.GetUnitData()!, field))];
        if (squads.Length == 0 || ShouldWait(hud, field))
            return false;
        foreach (UnitSpawningPanel squad in squads)
        {
            if (IsHealer(squad.GetUnitData()!) && field.Friends.Count < 2)
                continue;
            if (!CardPlayer.Play(squad, m_Ground.Choose(squad.GetUnitData()!, field)))
                continue;
            m_WaveLeft--;
            return true;
        }

        return false;
    }

    /// <summary>Single squads fall one after another, so a beaten player saves up for a new wave; points return fastest on an empty field.</summary>
    private bool ShouldWait(UnitHUD hud, Battlefield field)
    {
        if (field.Front != null || m_WaveLeft > 0 || BattleTimer.Get()!.GetRemainingTime() < LAST_CALL)
            return false;
        ActionPoints points = ActionPoints.Get()!;
        int price = hud.GetPanels().OfType<UnitSpawningPanel>().Select(static card => card.GetUnitData()?.m_CostAP ?? 0)
            .Where(static cost => cost > 0).Order().Take(WAVE).Sum();
        if (points.GetActionPoints() < Math.Min(price, points.GetMaxActionPoints()))
            return true;
        m_WaveLeft = WAVE;
        return false;
    }

    private static bool IsHealer(SoldierData squad) => !squad.CanAttack();

    /// <summary>The sturdy go first and draw the fire; a healer is due when somebody is wounded.</summary>
    private static float GetUrgency(SoldierData squad, Battlefield field) => IsHealer(squad)
        ? field.Friends.Count(static friend => Battlefield.IsWounded(friend, .7f)) > 2 ? float.MaxValue : 0
        : squad.m_HP * squad.m_Instances;
}
