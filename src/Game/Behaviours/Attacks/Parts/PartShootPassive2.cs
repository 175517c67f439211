namespace Ironvale.Game;

/// <summary>A gun that deals a share of its card's damage, at its card's range.</summary>
public sealed class PartShootPassive2 : BasePartShootPassive2
{
    [Authored] private float m_ScaleDPS = 1;

    protected override void OnInitialize()
    {
        m_DPS = m_ScaleDPS * m_Unit.GetData().m_DPS;
        m_Range = m_Unit.GetTunableHandle().AtkRng;
        base.OnInitialize();
    }
}
