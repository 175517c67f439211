/*
 * Maps world positions to integer cells and cells back to their centres. Tiles are immutable
 * values that compare by one number folded from both coordinates, which lets them serve as
 * dictionary keys in TileManager and TileSet.
 */
namespace Ironvale.Game;

public static partial class TileManager
{
    /// <summary>A cell of one world unit on the ground plane, covering [x, x + 1) × [z, z + 1).</summary>
    public readonly struct Tile(int xCoord, int zCoord) : IEquatable<Tile>
    {
        private const int ROW_STRIDE = 10000;

        public readonly int x = xCoord;
        public readonly int z = zCoord;

        /// <summary>
        /// Floor is needed because a bare cast rounds toward zero: -0.5 belongs to cell -1, but
        /// would share cell 0 with 0.5.
        /// </summary>
        public Tile(float xCoord, float zCoord)
            : this((int)MathF.Floor(xCoord), (int)MathF.Floor(zCoord))
        {
        }

        public Tile(Vector2 v)
            : this(v.X, v.Y)
        {
        }

        public Tile(Vector3 v)
            : this(v.X, v.Z)
        {
        }

        public static bool operator ==(Tile a, Tile b) => a.Equals(b);

        public static bool operator !=(Tile a, Tile b) => !a.Equals(b);

        public bool Equals(Tile other) => GetHashCode() == other.GetHashCode();

        public override bool Equals(object? obj) => obj is Tile other && Equals(other);

        /// <summary>
        /// Equals compares nothing but this number, so tiles stay distinct as long as their x
        /// values span less than ROW_STRIDE: (3, 2) gives 20003, (-1, 2) gives 19999.
        /// </summary>
        public override int GetHashCode() => x + z * ROW_STRIDE;

        public Vector3 GetPosition(float height) => new(x + .5f, height, z + .5f);

        public Vector2 GetPosition2() => new(x + .5f, z + .5f);

        public MovementElement GetElement() => Shore.GetTileElement(this);

        public override string ToString() => $"Tile({x},{z})";

        public void DebugDraw(Color color, float duration, float height) => Core.DebugUtil.DrawSquare(GetPosition(height), .5f, color, duration);

        public void DebugDraw(DebugOption option, Color color, float duration, float height)
        {
            if (option.IsSet())
                DebugDraw(color, duration, height);
        }
    }
}
