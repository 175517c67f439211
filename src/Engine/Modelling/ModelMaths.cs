using System.Runtime.Intrinsics;

namespace Ironvale.Engine;

/// <summary>Shorthands for model code: points, colours, rotations in degrees and deterministic randomness.</summary>
public static class ModelMaths
{
    /// <summary>For parts that come in left and right pairs.</summary>
    public static ReadOnlySpan<int> BothSides => [-1, 1];

    public static Vector3 V(float x, float y, float z) => new(x, y, z);

    public static Vector2 V(float x, float y) => new(x, y);

    public static Vector3 Hex(int rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    public static Vector3 Mix(Vector3 a, Vector3 b, float share) => a + (b - a) * share;

    public static float Sin(float degrees) => MathF.Sin(float.DegreesToRadians(degrees));

    public static float Cos(float degrees) => MathF.Cos(float.DegreesToRadians(degrees));

    /// <summary>A point on a horizontal circle around the y axis.</summary>
    public static Vector3 Around(float degrees, float radius, float y = 0) => new(Cos(degrees) * radius, y, Sin(degrees) * radius);

    /// <summary>Hashes a pair to 0..1, identically on every machine and in every run.</summary>
    public static float Chance(int x, int y)
    {
        unchecked
        {
            uint h = (uint)(x * 374761393 + y * 668265263);
            h = (h ^ h >> 13) * 1274126177;
            h ^= h >> 16;
            return (h & 0xffffff) / 16777216f;
        }
    }

    /// <summary>Hashes four pairs at a time, with the same results.</summary>
    public static Vector128<float> Chance(Vector128<int> x, Vector128<int> y)
    {
        Vector128<int> h = x * 374761393 + y * 668265263;
        h = (h ^ h >>> 13) * 1274126177;
        h ^= h >>> 16;
        return Vector128.ConvertToSingle(h & Vector128.Create(0xffffff)) * (1 / 16777216f);
    }

    public static Matrix4x4 Move(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);

    public static Matrix4x4 Move(Vector3 to) => Matrix4x4.CreateTranslation(to);

    public static Matrix4x4 TurnX(float degrees) => Matrix4x4.CreateRotationX(float.DegreesToRadians(degrees));

    public static Matrix4x4 TurnY(float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));

    public static Matrix4x4 TurnZ(float degrees) => Matrix4x4.CreateRotationZ(float.DegreesToRadians(degrees));

    public static Matrix4x4 Size(float factor) => Matrix4x4.CreateScale(factor);

    /// <summary>The transform that aligns +y with the direction from one point to another.</summary>
    public static Matrix4x4 Aim(Vector3 from, Vector3 to)
    {
        Vector3 direction = Vector3.Normalize(to - from);
        Vector3 axis = Vector3.Cross(Vector3.UnitY, direction);
        float sine = axis.Length();
        Matrix4x4 turn = sine > 1e-4f
            ? Matrix4x4.CreateFromAxisAngle(axis / sine, MathF.Atan2(sine, direction.Y))
            : direction.Y < 0 ? TurnX(180) : Matrix4x4.Identity;
        return turn * Move(from);
    }
}
