namespace Ironvale.Game;

/// <summary>Jolts a building with each blow that it takes, as far as the blow is heavy.</summary>
public sealed class BuildingJolt : Behaviour, IHitReciever
{
    /// <summary>Metres, indexed by <see cref="HitWeight"/>. Small buildings are shaken more, and so are all by hand.</summary>
    private static readonly float[] s_Reaches = [.19f, .3f, .42f], s_SmallReaches = [.26f, .4f, .52f];

    /// <summary>Buildings of so many cells are small.</summary>
    private const int SMALL = 2;

    /// <summary>It is farthest from its place after one part in this many of a second.</summary>
    private const float STIFFNESS = 16;

    /// <summary>How far it also hops, as a share of its way aside, and by how much it gets lower and wider for each metre.</summary>
    private const float HOP = .5f, SQUASH = .45f, BULGE = .35f;

    private readonly FigureStrike m_Swing = new(STIFFNESS);
    private SkinnedRenderer? m_Body;
    private Sun? m_Sun;

    public void OnHit(Hit hit)
    {
        if (hit.deathBlow || Host.Options.Headless)
            return;
        m_Body ??= Object.GetBelow<SkinnedRenderer>();
        bool isSmall = hit.taker?.GetData().m_GridSize <= SMALL, isByHand = hit.giver is { } giver && FigureStance.IsHandToHand(giver);

        // A large building that lights up with each blow loses its painting.
        if (HitWeights.Push(m_Swing, hit, isSmall || isByHand ? s_SmallReaches : s_Reaches) && isSmall && isByHand)
            ShaderAnimationBehaviour.StaggerEffect(Object);
        Enabled = true;
    }

    /// <param name="way">From what shakes it; its length doesn't count.</param>
    /// <param name="reach">Metres.</param>
    internal void Push(Vector3 way, float reach)
    {
        m_Body ??= Object.GetBelow<SkinnedRenderer>();
        m_Swing.Push(way, reach);
        Enabled = true;
    }

    protected override void WhenEnabled()
    {
        m_Sun = Sun.Current;
        m_Sun?.StaticShadowsChanging += Rest;
    }

    protected override void WhenDisabled() => m_Sun?.StaticShadowsChanging -= Rest;

    protected override void AfterFrame()
    {
        m_Swing.Update();
        float reach = m_Swing.Shift.Length();
        m_Body?.DrawShift = TurnToSun(m_Swing.Shift) + Vector3.UnitY * (reach * HOP);
        Squash(reach);
        Enabled = reach > 0;
    }

    /// <summary>Puts the building back for a frame.</summary>
    private void Rest()
    {
        m_Body?.DrawShift = Vector3.Zero;
        Squash(0);
    }

    private void Squash(float reach)
    {
        float height = 1 - reach * SQUASH;
        m_Body?.DrawScale = height;
        m_Body?.DrawGirth = (1 + reach * BULGE) / height;
    }

    /// <summary>Mirrors a way so that no sunny wall gets into its own shadow, which stays where it is.</summary>
    private Vector3 TurnToSun(Vector3 way) => m_Sun?.Transform.Forward is { } light
        ? new Vector3(MathF.CopySign(way.X, -light.X), 0, MathF.CopySign(way.Z, -light.Z))
        : way;
}
