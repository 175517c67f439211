namespace Ironvale.Game;

/// <summary>Holds a <see cref="DefenderTargetingSO"/>.</summary>
public sealed class DefenderTargetingBehviour : TargetingBehviour
{
    /// <summary>False for what nothing can ever show to the attackers.</summary>
    public bool m_Targetable = true;

    public override void InitializeMSG(Unit unit)
    {
        base.InitializeMSG(unit);
        if (!m_Targetable)
            unit.GetTargetable().SetTargetable(false);
    }
}
