/*
 * Keeps the heights of one tile in ten fixed slots, where INVALID_HEIGHT marks a free one. Entries
 * never move, so the index from AddHeight stays right for ClearHeight while others come and go.
 */
namespace Ironvale.Game;

public static partial class HeightManager
{
    /// <summary>The heights registered on one tile; the highest counts.</summary>
    public sealed class HeightList
    {
        public const int LIST_LENGTH = 10;

        private readonly float[] m_Heights = new float[LIST_LENGTH];
        private readonly Transform?[] m_Transforms = new Transform?[LIST_LENGTH];

        /// <summary>
        /// A new array holds zeros, and 0 is a valid height, so without this no slot would count as
        /// free.
        /// </summary>
        public HeightList() => Array.Fill(m_Heights, INVALID_HEIGHT);

        /// <returns>The slot used.</returns>
        public int AddHeight(float height, Transform? transform)
        {
            int slot = Array.FindIndex(m_Heights, static taken => !IsHeightValid(taken));
            if (slot < 0)
            {
                Log.Error("HeightManager.Tile.AddHeight() Ran out of valid heights");
                slot = 0;
            }

            m_Heights[slot] = height;
            m_Transforms[slot] = transform;
            return slot;
        }

        public void ClearHeight(int slot)
        {
            if (slot is >= 0 and < LIST_LENGTH)
                m_Heights[slot] = INVALID_HEIGHT;
        }

        public bool IsValid() => Array.Exists(m_Heights, IsHeightValid);

        public float GetHeight()
        {
            float highest = INVALID_HEIGHT;
            for (int slot = 0; slot < LIST_LENGTH; slot++)
                highest = MathF.Max(highest, HeightOf(slot));
            return highest;
        }

        public float[] GetAllHeights() => [.. Enumerable.Range(0, LIST_LENGTH).Select(HeightOf)];

        private float HeightOf(int slot)
        {
            Transform? reference = m_Transforms[slot];
            // Read afresh on each call, so a height of 0.5 on a transform at Y 2 gives 2.5, and
            // 3.5 once it has risen to 3. If the transform no longer exists, the stored height
            // counts alone.
            return IsHeightValid(m_Heights[slot]) && reference.Exists() ? m_Heights[slot] + reference.Position.Y : m_Heights[slot];
        }
    }
}
