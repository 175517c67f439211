namespace Ironvale.Game;

public static partial class Shore
{
    /// <summary>A part of the map, seen from above.</summary>
    private readonly record struct WorldCollider(Collider Collider)
    {
        private const float ABOVE = 0.1f;

        /// <summary>True if the point is inside the collider's box and the surface there lies in the box's upper half.</summary>
        public bool Contains(Vector2 point)
        {
            if (!Collider.Exists())
                return false;
            Bounds box = Collider.Bounds;
            return box.Contains(new Vector3(point.X, 0, point.Y))
                && Collider.Raycast(new Ray(new Vector3(point.X, box.Max.Y + ABOVE, point.Y), -Vector3.UnitY), box.Size.Y / 2, out _);
        }
    }
}
