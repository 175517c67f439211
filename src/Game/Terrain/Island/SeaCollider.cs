/*
 * Answers a ray with its distance to the sea surface, but only where the island has sea.
 */
namespace Ironvale.Game.Island;

/// <summary>The sea surface around the island that is its ancestor in the scene.</summary>
public sealed class SeaCollider : Collider
{
    private const float REACH = 150, TOP = 0.5f;

    private HomeIsland? m_Island;

    public override Bounds Bounds { get; } = new(new Vector3(-REACH, -TOP, -REACH), new Vector3(REACH, TOP, REACH));

    protected override void WhenCreated() => m_Island = Object.GetAbove<HomeIsland>();

    protected override float Hit(Vector3 origin, Vector3 direction)
    {
        // The ray is local, IsSea wants world coordinates. From a height of 10.5 straight down,
        // the distance is 10.
        float distance = (TOP - origin.Y) / direction.Y;
        Vector3 place = Transform.ToWorld(origin + direction * distance);
        return m_Island!.IsSea(place.X, place.Z) ? distance : float.NaN;
    }
}
