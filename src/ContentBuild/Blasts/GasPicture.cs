namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// Looks at gas from the side and a little from above. For each point, a picture holds how much gas lies behind it (red), how much light its surface gets
/// (green), and its heat (blue).
/// </summary>
internal sealed class GasPicture
{
    /// <summary>How dense gas is to the eye, and to the light that falls through it, for each cell.</summary>
    private const float DENSITY = .5f, SHADOW = .07f, CREASE = .3f;

    /// <summary>The way that light takes through the gas to a point, in cells, and the length of its steps.</summary>
    private const float REACH = 30, NEAR = 9, STEP = 1.5f;

    /// <summary>How much gas makes half of what the red channel can hold, in cells.</summary>
    private const float THICKNESS = 9;

    /// <summary>From there on, gas gets thinner, so that it never touches the edge of the picture.</summary>
    private const float RIM = .86f;

    /// <summary>The sine of the angle at which the viewer looks down.</summary>
    private const float TILT = .55f;

    /// <summary>Towards the light: from above, from the left, and from the viewer.</summary>
    private static readonly Vector3 s_Light = Vector3.Normalize(new Vector3(-.45f, .8f, .45f));

    /// <summary>What is up in the picture, and away from the viewer, who looks down.</summary>
    private static readonly Vector3 s_Up = new(0, MathF.Sqrt(1 - TILT * TILT), TILT), s_Away = new(0, -TILT, MathF.Sqrt(1 - TILT * TILT));

    private readonly GasField m_Soot, m_Heat, m_Light;

    public GasPicture(GasField soot, GasField heat)
    {
        (m_Soot, m_Heat) = (soot, heat);
        Vector3 towards = s_Light.X * Vector3.UnitX + s_Light.Y * s_Up - s_Light.Z * s_Away;
        m_Light = new GasField(soot.Width / 2, soot.Height / 2, soot.Depth / 2);
        m_Light.Visit((x, y, z, i) => m_Light.Cells[i] = LightAt(new Vector3(x, y, z) * 2 + new Vector3(.5f), towards));
    }

    /// <summary>Shows the middle of the box.</summary>
    /// <param name="shown">The width of the picture in cells.</param>
    /// <param name="size">The same in pixels.</param>
    /// <param name="paint">Gets the place of each pixel, from the lower left, and what is seen there.</param>
    public void Paint(float shown, int size, Action<int, int, Vector3> paint)
    {
        Vector3 middle = new Vector3(m_Soot.Width, m_Soot.Height, m_Soot.Depth) / 2;
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                Vector2 at = new Vector2(x + .5f, y + .5f) * 2 / size - Vector2.One;
                float within = Maths.Smooth(1, RIM, MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)));
                Vector3 seen = Look(middle + (at.X * Vector3.UnitX + at.Y * s_Up) * shown / 2);
                paint(x, y, seen with { X = seen.X * within });
            }
        });
    }

    /// <summary>Half of the light is lost between neighbouring billows, and the other half in the gas as a whole.</summary>
    private float LightAt(Vector3 place, Vector3 towards)
    {
        float gas = 0, near = 0;
        for (float far = STEP; far < REACH; far += STEP)
        {
            gas += m_Soot.At(place + towards * far) * STEP;
            if (far < NEAR)
                near = gas;
        }

        return .5f * MathF.Exp(-near * CREASE) + .5f * MathF.Exp(-gas * SHADOW);
    }

    /// <summary>What is in front covers what is behind it.</summary>
    private Vector3 Look(Vector3 place)
    {
        float gas = 0, left = 1, light = 0, heat = 0, reach = (m_Soot.Depth + m_Soot.Height) * .5f;
        for (float far = -reach; far < reach; far++)
        {
            Vector3 at = place + s_Away * far;
            float soot = m_Soot.At(at);
            if (soot < .01f)
                continue;
            gas += soot;
            float share = left * (1 - MathF.Exp(-soot * soot * DENSITY));
            left -= share;
            light += share * m_Light.At((at - new Vector3(.5f)) / 2);
            heat += share * m_Heat.At(at);
        }

        float seen = MathF.Max(1 - left, 1e-4f);
        return new Vector3(1 - THICKNESS / (THICKNESS + gas), light / seen, heat / seen);
    }
}
