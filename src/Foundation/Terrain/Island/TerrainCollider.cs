namespace Ironvale.Game.Island;

/// <summary>A flat collider that covers certain kinds of terrain of the island above it in the hierarchy.</summary>
public sealed class TerrainCollider : Collider
{
    private const float TOP = 0.5f;

    /// <summary>Limits it to a rectangle of the world: x, z, width, depth.</summary>
    [Authored] private Rect m_Ground = new(-150, -150, 300, 300);
    private HomeIsland? m_Island;

    [Authored]
    public TerrainKind Kinds { get; private set; }

    public override Bounds Bounds => new(new Vector3(m_Ground.X, -TOP, m_Ground.Y), new Vector3(m_Ground.Right, TOP, m_Ground.Top));

    /// <summary>Much faster than a ray from above.</summary>
    public bool Covers(Vector2 place) => m_Ground.Contains(place) && (m_Island!.KindAt(place) & Kinds) != 0;

    protected override void WhenCreated() => m_Island = Object.GetAbove<HomeIsland>();

    protected override float Hit(Vector3 origin, Vector3 direction)
    {
        float distance = (TOP - origin.Y) / direction.Y;
        Vector2 place = Util.Vector3To2(Transform.ToWorld(origin + direction * distance));
        return Covers(place) ? distance : float.NaN;
    }
}
