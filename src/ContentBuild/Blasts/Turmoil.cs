/*
 * Blends the chance values at the eight corners of a point's unit cell, along X, then Y, then Z,
 * so that neighbouring cells meet without a jump.
 */
namespace Ironvale.ContentBuild.Blasts;

/// <summary>Soft blots in space, of about one unit.</summary>
internal static class Turmoil
{
    /// <summary>Returns a value from 0 to 1.</summary>
    public static float At(Vector3 at, int seed)
    {
        // Floor, as a plain cast rounds towards zero and would fold the cells on both sides of it
        // together.
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y), z = (int)MathF.Floor(at.Z);
        float along = Maths.Smooth(0, 1, at.X - x), up = Maths.Smooth(0, 1, at.Y - y), into = Maths.Smooth(0, 1, at.Z - z);
        return GasField.Mix(Layer(z), Layer(z + 1), into);

        float Layer(int layer) => GasField.Mix(Row(y, layer), Row(y + 1, layer), up);

        float Row(int row, int layer) => GasField.Mix(Spot(x, row, layer), Spot(x + 1, row, layer), along);

        float Spot(int column, int row, int layer) => ModelMaths.Chance(column + row * 131, layer + seed * 977);
    }
}
