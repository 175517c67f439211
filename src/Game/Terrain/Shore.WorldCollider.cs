namespace Ironvale.Game;

public static partial class Shore
{
    /// <summary>An area of the map, seen from above. Map colliders never move, so the bounds are read once.</summary>
    private readonly struct WorldCollider(Collider collider)
    {
        private const float ABOVE = 0.1f;

        public Bounds Bounds { get; } = collider.Bounds;

        /// <summary>Its box spans height 0 there, and its surface lies in the box's upper half.</summary>
        public bool Contains(Vector2 point) =>
            Bounds.Contains(new Vector3(point.X, 0, point.Y))
            && collider.Exists()
            && (collider is Island.TerrainCollider terrain ? terrain.Covers(point) : IsBelow(point));

        private bool IsBelow(Vector2 point) =>
            collider.Raycast(new Ray(new Vector3(point.X, Bounds.Max.Y + ABOVE, point.Y), -Vector3.UnitY), Bounds.Size.Y / 2, out _);
    }
}
