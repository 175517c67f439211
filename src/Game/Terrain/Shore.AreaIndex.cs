/*
 * Add enters an area in each bucket that its bounds touch, so Contains has to search just the one
 * bucket of the point.
 */
namespace Ironvale.Game;

public static partial class Shore
{
    /// <summary>Sorts areas into square buckets, so that a point is tested only against the areas near it.</summary>
    private sealed class AreaIndex
    {
        /// <summary>
        /// Together they span -64 to 64 on both axes, with coordinate 0 at the start of bucket 16.
        /// </summary>
        private const int BUCKETS = 32;
        private const float BUCKET_SIZE = 4;

        private readonly List<WorldCollider>?[,] m_Buckets = new List<WorldCollider>?[BUCKETS, BUCKETS];

        public void Add(WorldCollider area)
        {
            // Bounds from -8 to 8 fill buckets 14 to 18. Clamping keeps the indices valid for
            // areas that reach beyond the grid.
            for (int x = BucketOf(area.Bounds.Min.X); x <= BucketOf(area.Bounds.Max.X); x++)
            {
                for (int z = BucketOf(area.Bounds.Min.Z); z <= BucketOf(area.Bounds.Max.Z); z++)
                    (m_Buckets[x, z] ??= []).Add(area);
            }
        }

        public void Clear() => Array.Clear(m_Buckets);

        public bool Contains(Vector2 point)
        {
            if (m_Buckets[BucketOf(point.X), BucketOf(point.Y)] is not { } areas)
                return false;
            foreach (WorldCollider area in areas)
            {
                if (area.Contains(point))
                    return true;
            }

            return false;
        }

        /// <summary>The outermost buckets take everything beyond them.</summary>
        private static int BucketOf(float coordinate) => Math.Clamp(Maths.Cut(coordinate / BUCKET_SIZE + BUCKETS / 2), 0, BUCKETS - 1);
    }
}
