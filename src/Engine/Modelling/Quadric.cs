/*
 * Sums squared distances to planes in ten numbers, however many planes are added. Each plane
 * becomes one set of products; sets are added and scaled term by term, then evaluated at a point
 * or solved for the point with the least sum.
 */
namespace Ironvale.Engine;

/// <summary>A sum of squared distances to weighted planes.</summary>
internal readonly record struct Quadric(double XX, double XY, double XZ, double YY, double YZ, double ZZ, double X, double Y, double Z, double Rest)
{
    /// <summary>Three planes that meet in a point.</summary>
    public static Quadric Of(Vector3 point, double weight) =>
        Of(Vector3.UnitX, point, weight) + Of(Vector3.UnitY, point, weight) + Of(Vector3.UnitZ, point, weight);

    public static Quadric Of(Vector3 normal, Vector3 point, double weight)
    {
        // The normal must have unit length for distances to be true. A plane facing up at y = 2
        // has d = -2, so YY = 1, Y = -2, Rest = 4; at y = 5 that gives 5 * (5 - 4) + 4 = 9.
        double x = normal.X, y = normal.Y, z = normal.Z, d = -(x * point.X + y * point.Y + z * point.Z);
        return new Quadric(x * x, x * y, x * z, y * y, y * z, z * z, x * d, y * d, z * d, d * d) * weight;
    }

    public static Quadric operator +(in Quadric a, in Quadric b) =>
        new(a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.YY + b.YY, a.YZ + b.YZ, a.ZZ + b.ZZ, a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.Rest + b.Rest);

    public static Quadric operator *(in Quadric a, double factor) =>
        new(a.XX * factor, a.XY * factor, a.XZ * factor, a.YY * factor, a.YZ * factor, a.ZZ * factor,
            a.X * factor, a.Y * factor, a.Z * factor, a.Rest * factor);

    public double At(Vector3 p)
    {
        double x = p.X, y = p.Y, z = p.Z;
        // Rounding can push a sum near zero below it.
        return Math.Max(0, x * (XX * x + 2 * (XY * y + XZ * z + X)) + y * (YY * y + 2 * (YZ * z + Y)) + z * (ZZ * z + 2 * Z) + Rest);
    }

    /// <summary>Returns the point nearest to all planes; they must not all meet in a line.</summary>
    public Vector3 FindMinimum()
    {
        // Cofactors of the symmetric matrix, to solve for a zero gradient. Adding a point's three
        // planes with a positive weight keeps the determinant from vanishing.
        double a = YY * ZZ - YZ * YZ, b = XZ * YZ - XY * ZZ, c = XY * YZ - XZ * YY;
        double e = XX * ZZ - XZ * XZ, f = XY * XZ - XX * YZ, g = XX * YY - XY * XY, determinant = XX * a + XY * b + XZ * c;
        return new Vector3(
            (float)(-(a * X + b * Y + c * Z) / determinant),
            (float)(-(b * X + e * Y + f * Z) / determinant),
            (float)(-(c * X + f * Y + g * Z) / determinant));
    }
}
