namespace Ironvale.Game;

/// <summary>Heals the injured units of a list with one request; the server charges Diamonds for missing Metal.</summary>
public sealed class UnitResupply(List<RosterUnit> resupplyList)
{
    public void Button()
    {
        var heal = new HealInfo { instantBuild = 1 };
        int total = 0;
        foreach (RosterUnit unit in resupplyList.Where(static unit => unit.IsInjured()))
        {
            unit.SetHealed();
            heal.units.Add(new UnitHealInfo { coreid = unit.GetData().m_Name });
            total += unit.GetHealCost();
        }

        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_RECHARGE);
        ServerInterface.StartHealTimer(heal, total);
    }
}
