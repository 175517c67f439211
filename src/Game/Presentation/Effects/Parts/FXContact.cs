namespace Ironvale.Game;

/// <summary>
/// Figures cover the hits that they take. So those are drawn at the edge of the figure that was struck, on the side of whoever did it. Those on
/// buildings lie on the wall or the roof, behind all who fight before it.
/// </summary>
public sealed class FXContact : FXInterface
{
    /// <summary>How far from the middle of a figure hits begin, as shares of its height, as it is seen from above, and of its radius.</summary>
    private const float OF_HEIGHT = .28f, OF_RADIUS = .6f;

    /// <summary>How far above the middle of a figure they are seen at most, as a share of its height: its face is there.</summary>
    private const float CHEST = .06f;

    /// <summary>What is up on the screen.</summary>
    private static readonly Vector3 s_Up = Vector3.Normalize(Vector3.UnitY - GameView.TowardsCamera * GameView.TowardsCamera.Y);

    /// <summary>The highest sorting order of what figures cover.</summary>
    private const int BEHIND_FIGURES = 4;

    /// <summary>The order of hits on buildings: fireballs, which may follow at once, cover them.</summary>
    private const int BENEATH_FIRE = 3;

    /// <summary>Whether it lies flat on whoever was hit, as liquids do, and not at their edge.</summary>
    public bool m_IsOnBody;

    private (ParticleRenderer Mark, int Order)[] m_Marks = [];

    /// <summary>Where the struck wall faces; null unless a building was struck.</summary>
    public Vector3? Wall { get; private set; }

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    public override void OnInitialize() => m_Marks =
    [
        .. Object.GetAllBelow<ParticleRenderer>(inactive: true)
            .Where(static mark => mark.SortingOrder > BEHIND_FIGURES)
            .Select(static mark => (mark, mark.SortingOrder)),
    ];

    protected override void OnPlay(EngineObject? owner)
    {
        foreach ((ParticleRenderer mark, int order) in m_Marks)
            mark.SortingOrder = owner is BuildingUnit ? BENEATH_FIRE : order;
        Transform.LocalPosition = Vector3.Zero;
        Wall = null;
        Vector3 way = Transform.Forward;
        if (Util.NormalizeXZ(ref way) < Util.EPSILON)
            return;
        if (owner is BuildingUnit building)
            (Transform.Position, Wall) = StruckWall.Find(building, Transform.Position, way);
        else if (owner is Unit unit && m_IsOnBody)
            Transform.Position = unit.GetDrawnCenter() + unit.GetSlide() + s_Up * (CHEST * unit.GetDrawHeight());
        else if (owner is Unit other)
            MoveToEdge(other, -way);
    }

    private void MoveToEdge(Unit unit, Vector3 back)
    {
        float edge = MathF.Max(unit.GetExtents().Y * OF_HEIGHT, unit.GetHitBoxRadius() * OF_RADIUS) * unit.GetDrawScale();
        Vector3 aside = back * edge;
        aside.Y -= MathF.Max(Vector3.Dot(aside, s_Up) - CHEST * unit.GetDrawHeight(), 0) / s_Up.Y;
        Transform.Position = unit.GetDrawnCenter() + unit.GetSlide() + aside;
    }
}
