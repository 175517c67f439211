namespace Ironvale.Engine;

/// <summary>
/// Knows how close to a figure each place appears on the screen, so that smoke and debris can make way for those who fight. Places are
/// compared where the line of sight through them meets the ground.
/// </summary>
public static class FigureSpace
{
    /// <summary>The map covers this many metres around the origin, with a cell for each.</summary>
    private const int SIDE = 96;

    /// <summary>Metres around a figure's middle that are entirely its own, and up to which it counts.</summary>
    private const float OWN = .9f, REACH = 3;

    /// <summary>The fraction of a figure's space that is left 1/30 s after it has moved on.</summary>
    private const float LEFT = .9f;

    /// <summary>The view direction's height above which a scene is seen from the side, where nothing has to make way.</summary>
    private const float STEEP = -.5f;

    private static readonly float[] s_Closeness = new float[SIDE * SIDE];

    /// <summary>How far a line of sight shifts over the ground for each metre of height.</summary>
    private static Vector2 s_Shift;

    internal static void Reset() => Array.Clear(s_Closeness);

    /// <summary>Updates the map once per frame.</summary>
    /// <param name="view">Of the main camera.</param>
    /// <param name="figures">What is outlined like them in view; particles need no room.</param>
    internal static void Update(in View view, List<Renderer> figures)
    {
        if (view.Forward.Y > STEEP)
        {
            Reset();
            return;
        }

        s_Shift = new Vector2(view.Forward.X, view.Forward.Z) / -view.Forward.Y;
        float left = Time.Decay(LEFT);
        foreach (ref float closeness in s_Closeness.AsSpan())
            closeness *= left;
        foreach (Renderer figure in figures)
        {
            if (figure is not ParticleRenderer)
                Add(CellOf(figure.Bounds.Center));
        }
    }

    /// <summary>Returns 1 in front of or behind a figure, and 0 where nobody is near.</summary>
    public static float At(Vector3 place)
    {
        Vector2 cell = CellOf(place);
        int x = (int)cell.X, y = (int)cell.Y;
        if (cell.X < 0 || cell.Y < 0 || x >= SIDE - 1 || y >= SIDE - 1)
            return 0;
        int at = y * SIDE + x;
        float near = float.Lerp(s_Closeness[at], s_Closeness[at + 1], cell.X - x);
        float far = float.Lerp(s_Closeness[at + SIDE], s_Closeness[at + SIDE + 1], cell.X - x);
        return float.Lerp(near, far, cell.Y - y);
    }

    private static Vector2 CellOf(Vector3 place) => new Vector2(place.X, place.Z) + s_Shift * place.Y + new Vector2(SIDE / 2f);

    private static void Add(Vector2 middle)
    {
        int left = Math.Max((int)(middle.X - REACH), 0), right = Math.Min((int)(middle.X + REACH) + 1, SIDE - 1);
        int low = Math.Max((int)(middle.Y - REACH), 0), high = Math.Min((int)(middle.Y + REACH) + 1, SIDE - 1);
        for (int y = low; y <= high; y++)
        {
            for (int x = left; x <= right; x++)
            {
                ref float closeness = ref s_Closeness[y * SIDE + x];
                closeness = MathF.Max(closeness, Maths.Smooth(REACH, OWN, Vector2.Distance(middle, new Vector2(x, y))));
            }
        }
    }
}
