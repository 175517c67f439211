namespace Ironvale.Game;

/// <summary>Jolts a building with each blow that it takes, as far as the blow is heavy.</summary>
public sealed class BuildingJolt : Behaviour, IHitReciever
{
    /// <summary>Metres, indexed by <see cref="HitWeight"/>. Small buildings are shaken more.</summary>
    private static readonly float[] s_Reaches = [.1f, .21f, .34f], s_SmallReaches = [.17f, .31f, .46f];

    /// <summary>Buildings of so many cells are small.</summary>
    private const int SMALL = 2;

    /// <summary>How far it also hops, as a share of its way aside. Aside, its wall gets into its own shadow, which stays where it is.</summary>
    private const float HOP = 1.2f;

    private readonly FigureStrike m_Swing = new();
    private SkinnedRenderer? m_Body;

    public void OnHit(Hit hit)
    {
        if (hit.deathBlow || Host.Options.Headless)
            return;
        m_Body ??= Object.GetBelow<SkinnedRenderer>();
        HitWeights.Push(m_Swing, hit, hit.taker?.GetData().m_GridSize <= SMALL ? s_SmallReaches : s_Reaches);
        Enabled = true;
    }

    protected override void AfterFrame()
    {
        m_Swing.Update();
        m_Body?.DrawShift = m_Swing.Shift + Vector3.UnitY * (m_Swing.Shift.Length() * HOP);
        Enabled = m_Swing.Shift != Vector3.Zero;
    }
}
