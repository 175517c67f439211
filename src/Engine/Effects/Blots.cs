namespace Ironvale.Engine;

/// <summary>A field of soft blots, each about a unit wide, for whatever must look uneven.</summary>
internal static class Blots
{
    /// <summary>Returns a value from 0 to 1.</summary>
    public static float At(Vector2 place, int seed)
    {
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y);
        float across = Maths.Smooth(0, 1, place.X - x), up = Maths.Smooth(0, 1, place.Y - y);
        return float.Lerp(Row(y), Row(y + 1), up);

        float Row(int row) => float.Lerp(ModelMaths.Chance(x + seed * 31, row), ModelMaths.Chance(x + 1 + seed * 31, row), across);
    }
}
