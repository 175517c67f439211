using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Sends squads to random enemies and friends, which interrupts their actions and makes heroes board and leave vehicles.</summary>
internal sealed class RandomFlares : Behaviour
{
    private const float SECONDS_BETWEEN = 4;

    private float m_Pause = SECONDS_BETWEEN;

    protected override void EachFrame()
    {
        if (!BattleTimer.IsBattleStarted() || ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { } hud || !hud.IsOpen())
            return;
        m_Pause -= Time.Step;
        if (m_Pause > 0)
            return;
        m_Pause = SECONDS_BETWEEN;

        // Every second order goes to the hero.
        int slot = Rng.Shared.Int(0, 2) * Rng.Shared.Int(1, BattleInitData.Get().GetCards().Length);
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(Rng.Shared.Int(0, 2) == 0 ? Team.Attacker : Team.Defender);
        List<Unit> units = query.Query(0);
        if (units.Count == 0 || hud.GetCard(slot, isSpell: false, isLeaderSpell: false) is not SpellCardPanel flare || !flare.CanDo())
            return;
        Vector3 point = units[Rng.Shared.Int(0, units.Count)].GetPosition() with { Y = 0 };
        flare.SetSelected(true);
        flare.UseAt(point);
    }
}
